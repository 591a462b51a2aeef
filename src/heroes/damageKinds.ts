/** Values of skills, bonds and buffs that tell of damage or healing: the letters with which their keys begin. */
export const damageKinds =
  'calPDa calRPDa calPCu calMDa calMFDa calMPDa calMLDa calMDDa calMWDa calMSDa calMTDa calMIDa calRMDa calMCu'.split(
    ' ',
  );

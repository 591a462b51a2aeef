/**
 * The managers of rooms above core that core and battle call. Each room puts its own in when it loads
 * (`managers.veinMgr = veinMgr`); until then the quiet stand-ins here answer as for a player who has not begun.
 * An operation is listed once somebody below needs it.
 */
export interface Managers {}

export const managers: Managers = {};

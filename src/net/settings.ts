/** Where a build of the game finds its services. The entry may change these before the first connection. */
export const netSettings = {
  /** Gate and login of the test entry; the login scene gives the address of its own settings */
  gateHost: '127.0.0.1',
  gatePort: '3014',
  developmentGateHost: '127.0.0.1',
  testAccountPrefix: '',
  testCertificatePrefix: '',

  /** The account service until the login scene names another */
  accountHost: '127.0.0.1',
  accountPort: '80',

  /** Hosts that speak only plain HTTP and plain sockets, besides this machine itself */
  plainHosts: [] as string[],

  /** Outside services, as "https://host"; without an address nobody is asked */
  identityService: '',
  wordService: '',
  accessCode: '',
};

const loopback = new Set(['localhost', '127.0.0.1', '::1', '[::1]']);

/** The address of a host, encrypted unless it is known to speak only plain. */
export function addressOf(protocol: 'http' | 'ws', host: string, port: number | string): string {
  const isPlain = loopback.has(host) || netSettings.plainHosts.includes(host);
  return `${protocol}${isPlain ? '' : 's'}://${host}:${port}`;
}

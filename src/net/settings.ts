/** Where the game finds its services. A build is given the values in its environment: `VITE_PLAIN_HOSTS=a,b`. */
const environment: Record<string, string | undefined> = import.meta.env ?? {};
const read = (name: string, byDefault = ''): string => environment[`VITE_${name}`] || byDefault;

export const netSettings = {
  /** The account service, until the login scene names another */
  accountHost: read('ACCOUNT_HOST', '127.0.0.1'),
  accountPort: read('ACCOUNT_PORT', '80'),

  /** The gate of the test entry, and the accounts that it makes up there from a number */
  gateHost: read('GATE_HOST', '127.0.0.1'),
  gatePort: read('GATE_PORT', '3014'),
  developmentGateHost: read('DEVELOPMENT_GATE_HOST', '127.0.0.1'),
  testAccountPrefix: read('TEST_ACCOUNT_PREFIX'),
  testCertificatePrefix: read('TEST_CERTIFICATE_PREFIX'),

  /** Hosts that speak only plain HTTP and plain sockets, besides this machine itself */
  plainHosts: read('PLAIN_HOSTS').split(','),

  /** Outside services, as "https://host", and the code that they know the game by */
  identityService: read('IDENTITY_SERVICE'),
  wordService: read('WORD_SERVICE'),
  accessCode: read('ACCESS_CODE'),

  /** Where "ios/config.json" tells what may show on iOS, as "https://host"; without it everything does */
  clientConfigHost: read('CLIENT_CONFIG_HOST'),
  /** How players reach those who run the game: a line in the settings dialog */
  contact: read('CONTACT'),
};

const isOn = (name: string): boolean => read(name) === 'on';

/** What the login scene is told by the build. */
export const loginSettings = {
  version: read('VERSION', '0.1.0'),
  /** Players' own accounts, on a service apart from that of developers */
  onLine: isOn('ONLINE'),
  onLineLoginIp: read('ONLINE_HOST'),
  onLineLoginPort: read('ONLINE_PORT', '443'),
  /** Whether the console tells what happens */
  isLog: read('LOG', 'on') === 'on',
  /** Whether some rewards ask for an ad */
  isShowAD: isOn('ADS'),

  /** Whether new players are led by tutorials; and for developers all of them in turn, from one on */
  isGuide: read('GUIDE', 'on') === 'on',
  isIndexGuide: isOn('INDEX_GUIDE'),
  guideIndex: Number(read('GUIDE_INDEX', '0')),

  /** For developers: no real names, and a panel to make test accounts: 1 a new player's, 2 one that has everything */
  test: isOn('TEST'),
  registerID: Number(read('TEST_REGISTER_ID', '1')),
  registerAccount: read('TEST_REGISTER_ACCOUNT', 'test'),
  /** Past the account service: as a numbered test player, or with an account of one's own */
  skipLogin: isOn('SKIP_LOGIN'),
  TESTID: Number(read('TEST_ID', '1')),
  zone: read('TEST_ZONE'),
  useCer: isOn('USE_CERTIFICATE'),
  account: read('TEST_ACCOUNT'),
  certificate: read('TEST_CERTIFICATE'),
  /** Log in the older way, over a line of the game server instead of the account service */
  olderLogin: isOn('OLDER_LOGIN'),
};

/** The scene in which the player logs in. Only developers ever see the older one. */
export const loginSceneName = (): 'NewLogin' | 'loginScene' =>
  loginSettings.test && loginSettings.olderLogin ? 'loginScene' : 'NewLogin';

const loopback = new Set(['localhost', '127.0.0.1', '::1', '[::1]']);

/** The address of a host, encrypted unless it is known to speak only plain. */
export function addressOf(protocol: 'http' | 'ws', host: string, port: number | string): string {
  const isPlain = loopback.has(host) || netSettings.plainHosts.includes(host);
  return `${protocol}${isPlain ? '' : 's'}://${host}:${port}`;
}

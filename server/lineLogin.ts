/** Accounts by way of a game line, as the older login asks for them: on the account service's own book. */
import { CODES } from '../src/net/codes';
import { RegisterType } from '../src/net/olderLogin';
import type { Peer } from '../src/net/pomelo';
import { RouteRule } from '../src/net/routeRule';
import type { AccountService } from './accounts';
import type { Identities } from './identities';
import { insist } from './refusal';

type Body = Record<'account' | 'password' | 'IDCard', string> & { registerType: number };

export class LineLogin {
  /** Whom each line has logged in */
  private readonly loggedIn = new WeakMap<Peer, string>();

  constructor(
    private readonly accounts: AccountService,
    private readonly identities: Identities,
  ) {}

  /** Nothing for a route that is none of these. */
  answer(peer: Peer, route: string, record: Record<string, unknown>): object | undefined {
    if (!Object.hasOwn(this.routes, route)) return undefined;
    const read = (field: string) => String(record[field] ?? '').trim();
    const [account, password, IDCard] = ['account', 'password', 'IDCard'].map(read) as [string, string, string];
    return this.routes[route](peer, { account, password, IDCard, registerType: Number(record.registerType) });
  }

  private readonly routes: Record<string, (peer: Peer, body: Body) => object> = {
    [RouteRule.connectorHandler_login]: (peer, { account, password }) => {
      const info = this.accounts.logInByName(account, password);
      this.loggedIn.set(peer, info.account);
      return info;
    },

    [RouteRule.connectorHandler_register]: (_peer, { account, password, registerType }) =>
      registerType === RegisterType.QUICK
        ? this.accounts.registerQuickly()
        : this.accounts.registerByName(account, password),

    /** Binds only the card of the account that came by this very line, and only one that was verified with a name. */
    [RouteRule.connectorHandler_bindIDCard]: (peer, { account, IDCard }) => {
      insist(account && this.loggedIn.get(peer) === account, CODES.ERROR_LOGIN_WRONG);
      const name = this.identities.nameOf(IDCard);
      insist(name);
      this.accounts.bindByName(account, IDCard, name);
      return {};
    },
  };
}

/** How the game asks servers, with the `fetch` that browsers and Node.js have. */

export interface HttpReply {
  status: number;
  text: string;
}

export interface Http {
  /** Posts a record as JSON, with the cookies of the address. Rejects only when no reply comes at all. */
  post(address: string, record: object): Promise<HttpReply>;
  /** Posts fields as a web form does, to a service that knows the game by a key instead of cookies. */
  postForm(address: string, fields: Record<string, string>, authorization: string): Promise<HttpReply>;
  /** Reads a JSON file from anywhere. */
  json(address: string): Promise<unknown>;
}

export const http: Http = {
  async post(address, record) {
    return send(address, {
      headers: { 'Content-Type': 'application/json' },
      credentials: 'include',
      body: JSON.stringify(record),
    });
  },
  async postForm(address, fields, authorization) {
    return send(address, {
      headers: {
        'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8',
        Authorization: authorization,
      },
      body: new URLSearchParams(fields).toString(),
    });
  },
  async json(address) {
    const reply = await fetch(address);
    if (!reply.ok) throw new Error(`${address} answers ${reply.status}`);
    return reply.json();
  },
};

async function send(address: string, request: RequestInit): Promise<HttpReply> {
  const reply = await fetch(address, { method: 'POST', ...request });
  return { status: reply.status, text: await reply.text() };
}

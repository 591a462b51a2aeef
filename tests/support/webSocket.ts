/** Gives the client a WebSocket where Node.js has none of its own yet, which is so before version 22. */
import { WebSocket } from 'ws';

globalThis.WebSocket ??= WebSocket as any;

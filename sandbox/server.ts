import type { AddressInfo } from 'node:net';
import { type RawData, type WebSocket, WebSocketServer } from 'ws';
import { decodeFrame, encodeFrame } from '../src/core/wire/frame';
import { type Answers, loadAnswers, loadCommands, type Player, reply } from './answers';
import { grant, STOCK, startRecord } from './player';

const LOGIN = 102;
const KICK = 101;

/** What goes otherwise than well, by message number. */
interface Faults {
  /** Refuses with this state, and does nothing of what was asked. */
  state: Map<number, number>;
  /** Milliseconds that a reply is held back; for ever below 0. */
  delay: Map<number, number>;
}

const HELP = `drop                 lose the connection
kick [204|205]       the role plays elsewhere
state NUMBER STATE   refuse a message with this state (200 ends it)
delay NUMBER MS      hold its replies back (0 ends it, -1 for ever)
push NUMBER JSON     send a push
give ID COUNT        change the holdings
broken               send a frame that cannot be read`;

export interface GameServer {
  port: number;
  faults: Faults;
  /** The players by account, as long as the server runs. */
  players: Map<string, Player>;
  /** Does one thing to everybody who is connected; answers what it did. */
  command(line: string): string;
  close(): Promise<void>;
}

/** The stand-in game server: real frames over a real socket, and trouble on request. It knows no rules of the game. */
export async function startGameServer(port: number, answers?: Answers): Promise<GameServer> {
  const table = answers ?? (await loadAnswers());
  const deeds = await loadCommands();
  const sockets = new Map<WebSocket, { player?: Player; key: string }>();
  const players = new Map<string, Player>();
  const faults: Faults = { state: new Map(), delay: new Map() };
  const server = new WebSocketServer({ port });
  await new Promise(resolve => server.once('listening', resolve));

  const send = (socket: WebSocket, protoType: number, body: object, state = 200, ver = 1) => {
    if (socket.readyState === socket.OPEN)
      socket.send(encodeFrame({ protoType, ver, state, body }, sockets.get(socket)?.key ?? ''));
  };

  /** Large answers travel deflated, as players' connections are slow. */
  const answer = (socket: WebSocket, type: number, { state, body }: { state: number; body: object }) => {
    const ms = faults.delay.get(type) ?? 0;
    const go = () => send(socket, type, body, state, JSON.stringify(body).length > 2000 ? 5 : 1);
    if (ms < 0) return;
    if (ms) setTimeout(go, ms);
    else go();
  };

  const login = (socket: WebSocket, uid: string) => {
    let player = players.get(uid);
    if (!player) {
      player = createPlayer(players.size + 10_001, uid.includes('_new_'));
      players.set(uid, player);
    }
    player.push = (type, body, state) => send(socket, type, body, state);
    const key = Math.random().toString(36).slice(2, 10);
    answer(socket, LOGIN, { state: 200, body: { key } });
    sockets.set(socket, { player, key: key + uid });
  };

  const take = (socket: WebSocket, frame: Uint8Array) => {
    const { player, key } = sockets.get(socket)!;
    const { head, body } = decodeFrame(frame, key);
    const type = head.protoType;
    const refusal = faults.state.get(type);
    if (refusal) answer(socket, type, { state: refusal, body: {} });
    else if (type === LOGIN) login(socket, String(body.uid));
    else if (player) answer(socket, type, reply(table, type, body, player));
  };

  server.on('connection', socket => {
    sockets.set(socket, { key: '' });
    socket.on('close', () => sockets.delete(socket));
    socket.on('message', (data: RawData) => {
      try {
        take(socket, new Uint8Array(data as Buffer));
      } catch (error) {
        console.error('request dropped:', error);
      }
    });
  });

  const commands: Record<string, (socket: WebSocket, ...args: string[]) => void> = {
    drop: socket => socket.terminate(),
    kick: (socket, state = '204') => send(socket, KICK, {}, Number(state)),
    push: (socket, type, ...json) => send(socket, Number(type), JSON.parse(json.join(' ') || '{}')),
    give(socket, id, count) {
      const { player } = sockets.get(socket)!;
      if (player) grant(player, [{ k: Number(id), v: Number(count) }]);
    },
    broken: socket => socket.send(new Uint8Array(20).fill(7)),
  };
  for (const [name, { run }] of Object.entries(deeds)) {
    commands[name] = (socket, ...args) => {
      const { player } = sockets.get(socket)!;
      if (player) run(player, ...args);
    };
  }
  const help = [HELP, ...Object.entries(deeds).map(([name, { help }]) => `${name} ${help}`)].join('\n');

  return {
    port: (server.address() as AddressInfo).port,
    faults,
    players,
    command(line) {
      const [name = '', ...args] = line.trim().split(' ');
      const [type, value] = args.map(Number) as [number, number];
      try {
        if (name === 'state') value === 200 ? faults.state.delete(type) : faults.state.set(type, value);
        else if (name === 'delay') faults.delay.set(type, value);
        else if (commands[name]) for (const socket of sockets.keys()) commands[name](socket, ...args);
        else return help;
        return `${line}: done`;
      } catch (error) {
        return `${line}: ${error}`;
      }
    },
    close: () =>
      new Promise(resolve => {
        for (const socket of sockets.keys()) socket.terminate();
        server.close(() => resolve());
      }),
  };
}

export function createPlayer(id: number, isNew = false): Player {
  const stock = isNew ? { 1: 100, 2: 5000 } : STOCK;
  return {
    record: startRecord(id, isNew),
    holdings: new Map(Object.entries(stock).map(([key, count]) => [Number(key), count])),
    state: {},
    push: () => {},
  };
}

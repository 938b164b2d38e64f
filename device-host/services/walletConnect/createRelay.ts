import { createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import type { WebSocket } from 'ws'
import { isRecord } from '../../readFields'
import { createMailbox, LetterRefused } from './createMailbox'
import type { Letter } from './createMailbox'

type Client = {
  id: string
  socket: WebSocket
  topics: Set<string>
  /** By the number of their delivery. */
  delivered: Map<number, Letter>
}

const limits = { clients: 200, topics: 1000, requestBytes: 1_200_000 }

/** Who connects again is known by it. It proves nothing, and needn't: what lies here is sealed. */
function readClientId({ url = '' }: IncomingMessage): string {
  const token = new URL(url, 'http://relay').searchParams.get('auth') ?? ''
  try {
    const payload: unknown = JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString())
    if (isRecord(payload) && typeof payload.iss === 'string') return payload.iss
  } catch {
    // Nobody's, as below.
  }
  return token
}

const readTexts = (value: unknown) =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'string').slice(0, limits.topics) : []
const readText = (value: unknown) => (typeof value === 'string' ? value : '')
const nameSubscription = (client: Client, topic: string) =>
  createHash('sha256')
    .update(topic + client.id)
    .digest('hex')

/** Passes the sealed messages of WalletConnect sessions on, as the public relay does. */
export function createRelay() {
  const mailbox = createMailbox()
  const clients = new Set<Client>()
  const server = new WebSocketServer({ noServer: true, maxPayload: limits.requestBytes })
  let deliveries = 0

  const deliver = (client: Client, letters: readonly Letter[]) => {
    for (const letter of letters) {
      const { topic, message, publishedAt, tag } = letter
      const id = (deliveries += 1)
      client.delivered.set(id, letter)
      const params = { id: nameSubscription(client, topic), data: { topic, message, publishedAt, tag } }
      client.socket.send(JSON.stringify({ id, jsonrpc: '2.0', method: 'irn_subscription', params }))
    }
  }
  const publish = (
    writer: Client,
    fields: Record<string, unknown>,
    letter: [topic: unknown, message: unknown, tag: number],
  ) => {
    const [topic, message, tag] = letter
    const seconds = Number(fields.ttl)
    const put = mailbox.put({
      topic: readText(topic),
      message: readText(message),
      seconds,
      tag,
      writer: writer.id,
    })
    for (const client of clients) {
      if (client.id !== writer.id && client.topics.has(put.topic)) deliver(client, [put])
    }
  }
  const subscribe = (client: Client, topics: string[]) => {
    for (const topic of topics) if (client.topics.size < limits.topics) client.topics.add(topic)
    // After the answer: before, the client doesn't know the topic.
    setImmediate(() => deliver(client, mailbox.list({ topics, reader: client.id })))
    return topics.map((topic) => nameSubscription(client, topic))
  }

  const methods: Record<string, (client: Client, fields: Record<string, unknown>) => unknown> = {
    irn_subscribe: (client, { topic }) => subscribe(client, readTexts([topic]))[0],
    irn_batchSubscribe: (client, { topics }) => subscribe(client, readTexts(topics)),
    irn_unsubscribe: (client, { topic }) => {
      client.topics.delete(readText(topic))
      return true
    },
    irn_publish: (client, fields) => {
      publish(client, fields, [fields.topic, fields.message, Number(fields.tag) || 0])
      return true
    },
    irn_batchFetchMessages: (client, { topics }) => {
      const letters = mailbox.list({ topics: readTexts(topics), reader: client.id })
      for (const { readers } of letters) readers.add(client.id)
      return {
        messages: letters.map(({ topic, message, publishedAt, tag }) => ({
          topic,
          message,
          publishedAt,
          tag,
        })),
        hasMore: false,
      }
    },
    wc_proposeSession: (client, fields) => {
      const { pairingTopic, sessionProposal } = fields
      subscribe(client, readTexts([pairingTopic]))
      publish(client, fields, [pairingTopic, sessionProposal, 1100])
      return true
    },
    wc_approveSession: (client, fields) => {
      const { pairingTopic, sessionTopic, sessionProposalResponse, sessionSettlementRequest } = fields
      subscribe(client, readTexts([sessionTopic]))
      publish(client, fields, [pairingTopic, sessionProposalResponse, 1101])
      publish(client, fields, [sessionTopic, sessionSettlementRequest, 1102])
      return true
    },
  }

  const answer = (client: Client, text: string) => {
    const message: unknown = JSON.parse(text)
    if (!isRecord(message)) return
    const { id, method, params } = message
    if (typeof method !== 'string') {
      // The client has it.
      client.delivered.get(Number(id))?.readers.add(client.id)
      client.delivered.delete(Number(id))
      return
    }
    const respond = (outcome: object) =>
      client.socket.send(JSON.stringify({ id, jsonrpc: '2.0', ...outcome }))
    const run = Object.hasOwn(methods, method) ? methods[method] : undefined
    if (!run) {
      respond({ error: { code: -32601, message: 'Unknown method' } })
      return
    }
    try {
      respond({ result: run(client, isRecord(params) ? params : {}) })
    } catch (error) {
      if (!(error instanceof LetterRefused)) throw error
      respond({ error: { code: -32602, message: error.message } })
    }
  }

  const connect = (request: IncomingMessage, socket: Duplex, head: Buffer): void => {
    server.handleUpgrade(request, socket, head, (opened) => {
      const client: Client = {
        id: readClientId(request),
        socket: opened,
        topics: new Set(),
        delivered: new Map(),
      }
      const [oldest] = clients
      if (clients.size >= limits.clients) oldest?.socket.close()
      clients.add(client)
      opened.on('close', () => clients.delete(client))
      opened.on('error', () => opened.close())
      opened.on('message', (data: Buffer) => {
        try {
          answer(client, data.toString())
        } catch {
          opened.close()
        }
      })
    })
  }

  return {
    connect,
    stop: async () => {
      for (const { socket } of clients) socket.terminate()
      server.close()
    },
  }
}

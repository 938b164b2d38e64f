/*
 * Serves live feeds and posted requests over WebSockets. A map holds each open socket with the
 * feeds it follows: subscribe and unsubscribe edit that map, and tellAll walks it whenever
 * perps.follow calls back. A feed keeps the last text sent, so only changed data goes out. Posted
 * requests pass through answerPost, and their answers carry the id they came with. A Refusal is
 * told to the client, while other errors close its socket.
 */
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import { isRecord } from '../../readFields'
import { answerExchange } from './answerExchange'
import { answerInfo } from './answerInfo'
import type { Perps } from './Perps'
import { readFeed, type Feed } from './readFeed'
import { Refusal } from './readMessage'

const mostFeeds = 1000
const longestMessage = 1_000_000

/** The same, however its fields are ordered and its addresses written. */
const nameFeed = (subscription: Record<string, unknown>) =>
  JSON.stringify(Object.entries(subscription).toSorted(([a], [b]) => (a < b ? -1 : 1))).toLowerCase()

/** Tells whoever has opened the exchange's socket what he follows. */
export const createFeeds = (perps: Perps) => {
  // No port is opened here: connect has to be handed the upgrade requests of an HTTP server. A
  // message of more than 1,000,000 bytes makes ws close the connection.
  const server = new WebSocketServer({ noServer: true, maxPayload: longestMessage })
  const clients = new Map<WebSocket, Map<string, Feed>>()

  const send = (socket: WebSocket, channel: string, data?: unknown) =>
    socket.send(JSON.stringify({ channel, data }))

  const tell = (socket: WebSocket, feed: Feed) => {
    const data = readFeed(perps, feed)
    const text = JSON.stringify(data)
    // The comparison is on the written text, so equal content in another object isn't sent twice.
    // Undefined means there is nothing to tell yet, and the last text stays.
    if (data === undefined || text === feed.lastText) return
    feed.lastText = text
    send(socket, String(feed.subscription.type), data)
  }
  const tellAll = () => {
    for (const [socket, feeds] of clients) for (const feed of feeds.values()) tell(socket, feed)
  }

  const subscribe = (socket: WebSocket, subscription: Record<string, unknown>) => {
    const feeds = clients.get(socket)
    const name = nameFeed(subscription)
    if (!feeds) return
    if (feeds.has(name)) throw new Refusal('Already subscribed')
    if (feeds.size >= mostFeeds) throw new Refusal('Invalid subscription')
    const feed: Feed = { subscription }
    // What can't be followed is refused before it is confirmed.
    const first = readFeed(perps, feed)
    // Reading, storing and sending happen without an await between them, so tellAll can't send
    // data ahead of the confirmation.
    feeds.set(name, feed)
    send(socket, 'subscriptionResponse', { method: 'subscribe', subscription })
    if (first === undefined) return
    // Without this the next tellAll would send the first data again.
    feed.lastText = JSON.stringify(first)
    send(socket, String(subscription.type), first)
  }
  const unsubscribe = (socket: WebSocket, subscription: Record<string, unknown>) => {
    if (!clients.get(socket)?.delete(nameFeed(subscription))) throw new Refusal('Already unsubscribed')
    send(socket, 'subscriptionResponse', { method: 'unsubscribe', subscription })
  }

  const answerPost = async (request: unknown) => {
    const { type, payload } = isRecord(request) ? request : {}
    try {
      if (type === 'action') return { type, payload: await answerExchange(perps, payload) }
      const name = isRecord(payload) ? payload.type : undefined
      return { type: 'info', payload: { type: name, data: answerInfo(perps, payload) } }
    } catch (error) {
      // A refused action or question is an ordinary answer of type error. Other errors go on to
      // the catch in connect.
      if (!(error instanceof Refusal)) throw error
      return { type: 'error', payload: error.message }
    }
  }

  const answer = async (socket: WebSocket, text: string) => {
    const message: unknown = JSON.parse(text)
    const { method, subscription, id, request } = isRecord(message) ? message : {}
    if (method === 'ping') send(socket, 'pong')
    else if (method === 'post') send(socket, 'post', { id, response: await answerPost(request) })
    else if (isRecord(subscription)) {
      try {
        if (method === 'subscribe') subscribe(socket, subscription)
        else unsubscribe(socket, subscription)
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        // The client knows these three beginnings only.
        const reason = error.message.startsWith('Already') ? error.message : 'Invalid subscription'
        // The data is one string, such as Already subscribed: {"type":"x"}, and not an object.
        send(socket, 'error', `${reason}: ${JSON.stringify(subscription)}`)
      }
    }
  }

  const stopFollowing = perps.follow(tellAll)

  return {
    connect: (request: IncomingMessage, socket: Duplex, head: Buffer): void => {
      server.handleUpgrade(request, socket, head, (opened) => {
        clients.set(opened, new Map())
        opened.on('close', () => clients.delete(opened))
        // An error event without a listener would be thrown and could end the whole process.
        opened.on('error', () => opened.close())
        opened.on('message', (data: Buffer) => {
          answer(opened, data.toString()).catch(() => opened.close())
        })
      })
    },
    stop: () => {
      // Following ends first, so no feed is sent to a socket that is being torn down.
      stopFollowing()
      for (const socket of clients.keys()) socket.terminate()
      server.close()
    },
  }
}

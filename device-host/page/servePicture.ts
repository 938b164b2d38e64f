import type { IncomingMessage, ServerResponse } from 'node:http'
import { once } from 'node:events'

const mostBytes = 32 * 1024 * 1024
/** The page reads it as a whole. */
const mostDrawingBytes = 4 * 1024 * 1024
const mostRedirects = 20

/** What the browser would tell the server, but for who asks. */
const toServer = ['accept', 'accept-language', 'if-modified-since', 'if-none-match', 'user-agent']
/** So that the browser keeps a picture for as long as the server wants. */
const toBrowser = ['age', 'cache-control', 'date', 'etag', 'expires', 'last-modified']

/** Whatever names a picture could reach the user's own network by plain requests. */
const mayBeAsked = ({ protocol, hostname }: URL) =>
  protocol === 'https:' || (protocol === 'http:' && hostname === '127.0.0.1')

const ask = async (address: string, options: RequestInit): Promise<Response> => {
  let url = new URL(address)
  for (let count = 0; count <= mostRedirects && mayBeAsked(url); count += 1) {
    const reply = await fetch(url, { ...options, redirect: 'manual' })
    const next = reply.headers.get('location')
    if (!next || reply.status < 300 || reply.status > 399) return reply
    await reply.body?.cancel()
    url = new URL(next, url)
  }
  throw new Error('No picture is fetched from there')
}

/** Whoever answers may never end. */
async function* readUpTo(most: number, { body }: Response) {
  let length = 0
  for await (const part of body ?? []) {
    length += part.length
    if (length > most) throw new Error('The picture is too long')
    yield part
  }
}

/** Browsers take for a drawing only what is called one, and tell all other kinds by their first bytes. */
const readPicture = (reply: Response) => {
  // What the browser has stays what it was.
  if (reply.status === 304) return { content: [] }
  const type = reply.headers.get('content-type') ?? ''
  // Whole films would be fetched, and none is shown.
  if (/^(?:video|audio)\//i.test(type)) throw new Error('It is no picture')
  return /svg/i.test(type)
    ? { type: 'image/svg+xml', content: readUpTo(mostDrawingBytes, reply) }
    : { type: 'application/octet-stream', content: readUpTo(mostBytes, reply) }
}

/** Passes on a picture from elsewhere. One that can't be had comes as nothing. */
export const servePicture = async ({
  address,
  request,
  response,
}: {
  address: string
  request: IncomingMessage
  response: ServerResponse
}): Promise<void> => {
  const gone = new AbortController()
  response.on('close', () => gone.abort())
  const told = Object.entries(request.headers).filter(([name]) => toServer.includes(name))
  try {
    const headers = told.map(([name, value]): [string, string] => [name, String(value)])
    const reply = await ask(address, { headers, signal: gone.signal })
    const { type, content } = readPicture(reply)
    response.writeHead(reply.status, {
      ...Object.fromEntries([...reply.headers].filter(([name]) => toBrowser.includes(name))),
      ...(type && { 'content-type': type }),
      // Opened by itself, a drawing could run scripts.
      'content-security-policy': 'sandbox',
    })
    // In lists of hundreds, a pipeline would take as long as all the rest.
    for await (const part of content) {
      if (!response.write(part)) await once(response, 'drain', { signal: gone.signal })
    }
    response.end()
  } catch {
    if (response.headersSent) response.destroy()
    else response.writeHead(204, { 'cache-control': 'no-store' }).end()
  }
}

/*
 * Runs several transfer channels in one process against a real Socket.IO server and checks
 * pairing, direction, sending and the errors when a code is wrong, a message is changed or a
 * connection breaks. The phones share that server, its log `seen` and the two switches for its
 * misbehaviour, which are reset after each test. A full case goes from openPhone, which connects,
 * through join, which enters the room and proves the code, to start, which begins the transfer,
 * and send, which carries the text.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Server } from 'socket.io'
import { io } from 'socket.io-client'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import { TransferInterruptedError, TransferInvalidCodeError, TransferUnansweredError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { readPairingCode } from '@shared/transfer/pairingCode'
import type { VudadTransferState } from '@background/states/atoms'
import { startTransfer } from '../../../../device-host/services/transfer/startTransfer'
import { createTransferChannel } from './createTransferChannel'

const { init, paired, transferring } = EVudadTransferStatus

/** A transfer server of the user's own, with the rooms of the local one. It writes down what passes through. */
const http = createServer()
/**
 * Socket.IO closes a connection whose message exceeds this size, and its default of 1 MB is less
 * than the 2.4 million characters that one test sends.
 */
const server = new Server(http, { maxHttpBufferSize: 64_000_000 })
const seen: string[] = []
let isDishonest = false
/** The server answers in the other device's place. */
let isPretending = false
let endpoint = ''

beforeAll(async () => {
  // The rooms need neither chains nor a store here, so whatever asks for the store gets a
  // rejection.
  const { connect } = startTransfer({
    chains: [],
    openStore: () => Promise.reject(new Error('Keeps nothing')),
  })
  server.on('connection', (socket) => {
    socket.use(([event, message], next) => {
      // Logged before the switches are looked at, so that swallowed and altered messages are in
      // `seen` as well.
      seen.push(JSON.stringify(message))
      const { roomId, payload } = readFields(message)
      const { id, data } = readFields(payload)
      const params = readFields(readFields(data).params)
      // Returns without next(), so the data doesn't reach the other device. The answer repeats the
      // request's id, by which the sender would take it for the reply.
      if (isPretending && params.rawData) {
        const answer = { id, type: 'RESPONSE', data: { success: true } }
        socket.emit(event, { roomId, payload: answer })
        return
      }
      // Replaces the first four characters and leaves the rest, so the payload still looks like
      // one but its content is no longer what was encrypted.
      if (isDishonest && typeof params.rawData === 'string') params.rawData = `AAAA${params.rawData.slice(4)}`
      next()
    })
    connect?.(socket)
  })
  // Port 0 lets the system choose a free port, which is why the endpoint is known only after
  // listening has begun.
  await new Promise<void>((resolve) => http.listen(0, resolve))
  endpoint = `http://127.0.0.1:${(http.address() as AddressInfo).port}`
})
// Closes the HTTP server underneath, too.
afterAll(() => server.close())

const phones: ReturnType<typeof createPhone>[] = []
beforeEach(() => {
  // The bridge tells developers of each refusal.
  vi.spyOn(console, 'error').mockReturnValue()
})
afterEach(async () => {
  isDishonest = false
  isPretending = false
  // splice(0) empties the list while handing over its phones, so the next test doesn't disconnect
  // them again.
  await Promise.all(phones.splice(0).map(({ channel }) => channel.disconnectWebSocket()))
  vi.restoreAllMocks()
})

function createPhone({ name, hasWallets = true }: { name: string; hasWallets?: boolean }) {
  const state: Partial<VudadTransferState> = {}
  const received: string[] = []
  const phone = {
    state,
    received,
    onInterrupted: vi.fn(),
    onRoomFull: vi.fn(),
    takeData: async (text: string) => void received.push(text),
    socket: undefined as ReturnType<typeof io> | undefined,
  }
  const channel = createTransferChannel({
    openSocket: async (url) =>
      (phone.socket = io(url, { transports: ['websocket'], forceNew: true, reconnectionDelay: 10 })),
    describeDevice: async () => ({
      appPlatformName: name,
      appVersion: '1',
      appBuildNumber: '1',
      appPlatform: 'android',
      appDeviceName: 'Kelvra',
    }),
    hasWallets: async () => hasWallets,
    update: (change) => void Object.assign(state, change),
    // Looks takeData up at the time of the call, so a test can replace it on `phone` after the
    // channel was created.
    takeData: (text) => phone.takeData(text),
    onInterrupted: phone.onInterrupted,
    onRoomFull: phone.onRoomFull,
  })
  // The spread copies today's values: `state` and `received` remain the same objects, but a later
  // `socket` or `takeData` is found only on the inner `phone`.
  return { ...phone, phone, channel }
}

async function openPhone(options: Parameters<typeof createPhone>[0]) {
  const phone = createPhone(options)
  phones.push(phone)
  await phone.channel.initWebSocket({ endpoint })
  // initWebSocket may return before the connection stands, and creating or joining a room needs
  // it.
  await vi.waitUntil(() => phone.state.websocketConnected)
  return phone
}
type Phone = Awaited<ReturnType<typeof openPhone>>

const join = async ({ channel }: Phone, text: string) => {
  const { roomId, pairingCode } = readPairingCode(text)
  await channel.joinRoom({ roomId })
  await channel.verifyPairingCode({ pairingCode })
}

async function pair() {
  const old = await openPhone({ name: 'Old' })
  const fresh = await openPhone({ name: 'New', hasWallets: false })
  const { pairingCode, roomId } = await old.channel.createRoom()
  await join(fresh, pairingCode)
  expect([old.state.status, fresh.state.status]).toEqual([paired, paired])
  const fromUserId = old.state.myUserId ?? ''
  const toUserId = fresh.state.myUserId ?? ''
  const start = async () => {
    await old.channel.startTransfer({ roomId, fromUserId, toUserId })
    // Both phones have to have changed their status before a test sends, not just the one that
    // started.
    await vi.waitUntil(() => [old, fresh].every(({ state }) => state.status === transferring))
  }
  return { old, fresh, roomId, pairingCode, fromUserId, toUserId, start }
}

const send = ({ channel }: Phone, text = 'wallets') => channel.sendData(async () => text)

it('carries data to the other device once, and shows the server nothing of it', async () => {
  const { old, fresh, pairingCode, start, fromUserId, toUserId } = await pair()
  // New has no wallets, so the direction is settled by the pairing alone, before anybody starts.
  expect(fresh.state.transferDirection).toEqual({ fromUserId, toUserId })
  // Sending is refused before the start, on the receiving side, and again after one delivery.
  await expect(send(old)).rejects.toThrow('not to send')
  await start()
  expect(old.state.transferDirection).toEqual(fresh.state.transferDirection)
  expect(old.state.transferDirection?.randomNumber).toMatch(/^\d{6}$/)
  await expect(send(fresh)).rejects.toThrow('not to send')

  // 24 characters repeated 100,000 times make 2.4 million, enough to show that large data gets
  // through in full.
  const secret = 'legal winner thank year '.repeat(100_000)
  await send(old, secret)
  expect(fresh.received).toEqual([secret])
  await expect(send(old)).rejects.toThrow('not to send')
  const passed = seen.join()
  expect(passed).not.toContain('legal winner')
  // The text of the code also yields the room ID, which the server is told on joining; hence only
  // what follows the first 12 characters must stay unseen.
  expect(passed).not.toContain(pairingCode.slice(12))

  // Nothing more comes from the same device, whatever it starts.
  await old.channel.cancelTransfer()
  await start()
  // The new start succeeds, yet the receiver has already taken data in this pairing, so the second
  // sending fails and its list stays at one entry.
  await expect(send(old)).rejects.toThrow(TransferInterruptedError)
  expect(fresh.received).toHaveLength(1)
})

it('lets a phone without wallets receive, whichever shows the code, until the user swaps them', async () => {
  const old = await openPhone({ name: 'Old' })
  const fresh = await openPhone({ name: 'New', hasWallets: false })
  const { pairingCode, roomId } = await fresh.channel.createRoom()
  // Lower case, a leading space and a line break stand for a code that was typed or pasted.
  await join(old, ` ${pairingCode.toLowerCase()}\n`)
  const direction = { fromUserId: old.state.myUserId, toUserId: fresh.state.myUserId }
  expect([old.state.transferDirection, fresh.state.transferDirection]).toEqual([direction, direction])

  const swapped = { fromUserId: fresh.state.myUserId ?? '', toUserId: old.state.myUserId ?? '' }
  await old.channel.changeTransferDirection({ roomId, ...swapped })
  expect([old.state.transferDirection, fresh.state.transferDirection]).toEqual([swapped, swapped])
  const toStranger = { roomId, fromUserId: swapped.fromUserId, toUserId: 'stranger--123456' }
  await expect(old.channel.changeTransferDirection(toStranger)).rejects.toThrow()
  // The refused change must not have reached the other device: it keeps the swapped direction.
  expect(fresh.state.transferDirection).toEqual(swapped)
})

it('takes no more of a device’s name than fits into the question whether it gets the wallets', async () => {
  const { channel } = await openPhone({ name: `New\n\u202e${'!'.repeat(90)}` })
  const { roomId } = await channel.createRoom()
  const [user] = await channel.getRoomUsers({ roomId })
  // The line break becomes a space and the right-to-left override is dropped. 'New ' with 55
  // exclamation marks and the ellipsis makes 60 characters out of the 95 sent.
  expect(user?.appPlatformName).toBe(`New ${'!'.repeat(55)}…`)
})

it('lets nobody in with a wrong code, and the right one works afterwards', async () => {
  const old = await openPhone({ name: 'Old' })
  const fresh = await openPhone({ name: 'New' })
  const { pairingCode } = await old.channel.createRoom()
  // Picks a letter that surely differs from the last one, so the code is wrong by exactly that
  // letter.
  const lastLetter = pairingCode.endsWith('A') ? 'B' : 'A'
  await expect(join(fresh, pairingCode.slice(0, -1) + lastLetter)).rejects.toThrow(TransferInvalidCodeError)
  await expect(join(fresh, pairingCode.replace(/^...../, '00000'))).rejects.toThrow(TransferInvalidCodeError)
  // The device that made the room can't pair with itself, even with the right code.
  await expect(join(old, pairingCode)).rejects.toThrow(TransferInvalidCodeError)
  expect(old.state.status).toBe(init)
  await join(fresh, ` ${pairingCode.toLowerCase().replaceAll('-', ' ')}`)
  expect(old.state.status).toBe(paired)
})

it('quotes a server that refuses', async () => {
  const { old, roomId, fromUserId } = await pair()
  const refused = old.channel.startTransfer({ roomId, fromUserId, toUserId: 'nobody' })
  const words = 'Both devices have to be in the room'
  await expect(refused).rejects.toMatchObject({ key: ETranslations.send_node_answer, info: { words } })
})

it('keeps a third device out, and warns of it', async () => {
  const { old, fresh, pairingCode } = await pair()
  const third = await openPhone({ name: 'Third' })
  // The code is right here, but the refusal is the same error as for a wrong one.
  await expect(join(third, pairingCode)).rejects.toThrow(TransferInvalidCodeError)
  await vi.waitUntil(() => old.onRoomFull.mock.calls.length === 1 && fresh.onRoomFull.mock.calls.length === 1)
})

it.each([
  ['a third device has the code, too', ({ third, roomId }) => third.channel.joinRoom({ roomId })],
  ['the device with the code leaves', ({ old }) => old.channel.handleLeaveRoom()],
] satisfies [string, (meeting: { old: Phone; third: Phone; roomId: string }) => Promise<unknown>][])(
  'leaves nobody waiting to be paired when %s',
  async (_name, disturb) => {
    const [old, fresh, third] = await Promise.all(['Old', 'New', 'Third'].map((name) => openPhone({ name })))
    const { pairingCode, roomId } = await old.channel.createRoom()
    await fresh.channel.joinRoom({ roomId })
    // Left unawaited on purpose: the disturbance has to come while this phone still waits for the
    // other's part.
    const pairing = fresh.channel.verifyPairingCode({ pairingCode })
    // The third device's attempt may itself be refused; its result doesn't matter, and an uncaught
    // rejection would fail the run.
    const disturbing = disturb({ old, third, roomId }).catch(() => undefined)
    await expect(pairing).rejects.toThrow(TransferInterruptedError)
    await disturbing
    await join(fresh, (await old.channel.createRoom()).pairingCode)
    expect(old.state.status).toBe(paired)
  },
)

it('refuses what the server has changed on the way', async () => {
  const { old, fresh, start } = await pair()
  await start()
  // Switched on after pairing and start, so that the change hits the data alone.
  isDishonest = true
  await expect(send(old)).rejects.toThrow(TransferInterruptedError)
  expect(fresh.received).toEqual([])
})

it('takes no word of the server that the data has arrived', async () => {
  const { old, fresh, start } = await pair()
  await start()
  isPretending = true
  // The forged success isn't accepted as an answer, so the sender ends as if nobody had replied.
  await expect(send(old)).rejects.toThrow(TransferUnansweredError)
  expect(fresh.received).toEqual([])
})

it.each([
  ['the connection of the other device is cut', ({ fresh }) => void fresh.phone.socket?.io.engine.close()],
  ['the other device leaves', ({ fresh }) => fresh.channel.handleLeaveRoom()],
  ['the own connection is cut', ({ old }) => void old.phone.socket?.io.engine.close()],
] satisfies [string, (phones: Awaited<ReturnType<typeof pair>>) => unknown][])(
  'ends at once when %s',
  async (_name, cut) => {
    const devices = await pair()
    const { old, fresh, start } = devices
    await start()
    // A promise that doesn't settle keeps the receiver busy, so the sender is still waiting when
    // the connection is cut.
    fresh.phone.takeData = () => new Promise(() => undefined)
    const sending = send(old)
    // Marks the promise as handled, because it may reject during the cut, before the expectation
    // below is attached.
    sending.catch(() => undefined)
    // Waits until the data has passed the server; an earlier cut would test a transfer that hadn't
    // sent anything.
    await vi.waitUntil(() => seen.at(-1)?.includes('sendTransferData'))
    await cut(devices)
    await expect(sending).rejects.toThrow(TransferUnansweredError)
    // A cut connection comes back by itself after a short delay, and both phones must be back at
    // the beginning before they can pair anew.
    await vi.waitUntil(() => old.state.status === init && old.state.websocketConnected)
    await vi.waitUntil(() => fresh.state.status === init && fresh.state.websocketConnected)
    await join(fresh, (await old.channel.createRoom()).pairingCode)
    expect(old.state.status).toBe(paired)
  },
)

it('sends nothing once the transfer was cancelled, also while the passcode is asked for', async () => {
  const { old, fresh, start } = await pair()
  await start()
  // Cancels and starts again while the data is being prepared. The status is `transferring` again
  // at the end, so the status alone wouldn't reveal that the sending belongs to the former
  // transfer.
  const prepare = async () => {
    await fresh.channel.cancelTransfer()
    await start()
    return 'wallets'
  }
  await expect(old.channel.sendData(prepare)).rejects.toThrow(TransferInterruptedError)
  expect(old.onInterrupted).toHaveBeenCalledOnce()
  // The transfer started in the meantime is still usable, since nothing was delivered in the
  // cancelled one.
  await send(old)
  expect(fresh.received).toEqual(['wallets'])
})

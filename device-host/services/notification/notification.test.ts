/*
 * Runs a whole device host on a Bitcoin test chain and uses it as the app does, with server calls
 * over HTTP and a page on a socket. Everything happens as one installation, `a`, in one long case
 * whose steps build on each other: the receipts add up, so each expected count includes the
 * earlier payments. Payments are noticed in the host's own time, which is why the titles are
 * polled for.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { HDKey } from '@scure/bip32'
import { p2wpkh } from '@scure/btc-signer'
import { appSocketPath, hostTokenHeader } from '@platform/ports/hostProtocol'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import {
  EAppSocketEventNames,
  ENotificationPushMessageAckAction,
  ENotificationPushSyncMethod,
} from '@shared/enums/notification'
import type { NotificationMessage } from '@shared/types/notification'
import { io } from 'socket.io-client'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startBitcoin } from '../../../tests/support/startBitcoin'
import { testNetwork } from '../../chains/tbtc/addresses'
import { tbtcChain } from '../../chains/tbtc/tbtcChain'
import { startDeviceHost } from '../../startDeviceHost'
import type { RunningDeviceHost } from '../../startDeviceHost'

const { show, readed } = ENotificationPushMessageAckAction
const { override } = ENotificationPushSyncMethod
const soon = { timeout: 10_000 }

let bitcoin: Awaited<ReturnType<typeof startBitcoin>>
let stateDir: string
let host: RunningDeviceHost
/** An address whose history the node doesn't give. */
let unreadable = ''
beforeAll(async () => {
  bitcoin = await startBitcoin()
  stateDir = await mkdtemp(join(tmpdir(), 'notifications-'))
  // Looks at `unreadable` on every read, so the case can make one address fail and recover while
  // the host is running.
  const readHistory: typeof bitcoin.readHistory = async (query) => {
    if (query.account.address === unreadable) throw new Error('The node is busy')
    return bitcoin.readHistory(query)
  }
  // The host gets the chain that is already running instead of starting its own, so the payments
  // made by the case are the ones it sees.
  const chains = [{ ...tbtcChain(), start: async () => ({ ...bitcoin, readHistory }) }]
  host = await startDeviceHost({ port: 0, stateDir, pageDir: stateDir, chains })
})
afterAll(async () => {
  // The host's state lies in this directory, so it stops first.
  await host.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * The installation is named in the URL, for GET calls too, which send no body. A reply with a code
 * other than 0 becomes an error with the server's message.
 */
const ask = async <Name extends ServerCallName>(
  name: Name,
  request: ServerRequest<Name>,
): Promise<ServerReply<Name>> => {
  const { method, path } = serverCalls[name]
  const reply = await fetch(`${host.url}${path}?instanceId=a`, {
    method,
    headers: { [hostTokenHeader]: host.token },
    ...(method === 'POST' && { body: JSON.stringify(request) }),
  })
  const { code, message, data } = await reply.json()
  if (code !== 0) throw new Error(message)
  return data
}

/**
 * `told` is filled while the socket is open, so polls have to read it anew each time.
 */
const openPage = () => {
  const told: string[] = []
  const socket = io(host.url, {
    path: appSocketPath,
    transports: ['websocket'],
    extraHeaders: { origin: host.url },
    auth: { token: host.token, instanceId: 'a' },
  })
  socket.on(EAppSocketEventNames.notification, ({ title, extras }: NotificationMessage) => {
    told.push(title)
    // Confirms that the message was shown. That is not the same as read: the badge still counts
    // it.
    socket.emit(EAppSocketEventNames.ack, { msgId: extras?.msgId, action: show }, () => undefined)
  })
  return { told, close: () => socket.close() }
}

it('tells once of each payment to an account, at whichever of its addresses', async () => {
  const versions = { public: 0x045f1cf6, private: 0x045f18bc }
  // A fixed seed gives the same addresses on every run. The hardened steps end here, so all
  // addresses below can be found from the public key alone.
  const node = HDKey.fromMasterSeed(new Uint8Array(32).fill(1), versions).derive("m/84'/1'/0'")
  const addressAt = (index: number) =>
    p2wpkh(node.derive(`m/0/${index}`).publicKey ?? new Uint8Array(), testNetwork).address ?? ''
  // Lies on branch 2, apart from the addresses on branch 0 that get paid.
  const otherAddress = p2wpkh(node.derive('m/2/0').publicKey ?? new Uint8Array(), testNetwork).address ?? ''
  // Each call replaces the whole list of accounts, and an empty address sends an empty list.
  // Account `b` keeps its id while its address moves on; `c` has no `xpub` and goes by its one
  // address.
  const register = (accountAddress: string) => {
    const { networkId } = bitcoin
    const account = { networkId, accountId: 'b', accountName: 'Account', xpub: node.publicExtendedKey }
    const other = { networkId, accountId: 'c', accountName: 'Other', accountAddress: otherAddress }
    const syncAccounts = accountAddress ? [{ ...account, accountAddress }, other] : []
    return ask('registerNotifications', { client: {}, syncMethod: override, syncAccounts })
  }
  /** Each address by itself looks like a new account, which gets a coin. */
  const payTo = (index: number) => bitcoin.giveFirstCoins({ address: addressAt(index) })

  const page = openPage()
  // The first coins are no news.
  expect(await register(addressAt(0))).toEqual({ badges: 0 })
  // One account's trouble is not the other's.
  unreadable = otherAddress
  // The account is registered with address 0, so this payment is found only through its `xpub`.
  // Meanwhile `c` fails to read, which must not hold it up.
  await payTo(1)
  await expect.poll(() => page.told, soon).toEqual(['+1 TBTC'])
  unreadable = ''
  // The account now names its next address.
  expect(await register(addressAt(2))).toEqual({ badges: 1 })
  // Closed before the next payment, which therefore has to wait for a page.
  page.close()

  await payTo(2)
  const later = openPage()
  // Only the payment that no page has shown yet: the first is still unread, but isn't told again.
  await expect.poll(() => later.told, soon).toEqual(['+1 TBTC'])
  const { data } = await ask('fetchNotifications', { instanceId: 'a' })
  expect(data).toMatchObject([{ isRead: false }, { isRead: false }])
  // Marks one of the two as read, which leaves a badge of 1.
  await ask('ackNotification', { msgId: data[0].msgId, action: readed })
  expect(await ask('fetchNotificationBadge', { instanceId: 'a' })).toEqual({ badges: 1 })
  await ask('readAllNotifications', {})
  expect(await ask('fetchNotificationBadge', { instanceId: 'a' })).toEqual({ badges: 0 })

  // Switched off, it is paid in silence, also afterwards.
  await register('')
  // No account is watched now. Registering again afterwards takes this payment as old, so only
  // payment 4 is told.
  await payTo(3)
  await register(addressAt(4))
  await payTo(4)
  await expect.poll(() => later.told, soon).toHaveLength(2)
  // Payments 1, 2 and 4.
  expect((await ask('fetchNotifications', { instanceId: 'a' })).data).toHaveLength(3)

  // So it is while all notifications are off, even if a list of accounts comes late.
  await ask('updateNotificationSettings', { pushEnabled: false })
  // Sent while notifications are off, this list must not start a watch: payment 5 comes after they
  // are on again, and is still expected to go untold until the next list arrives.
  await register(addressAt(4))
  await ask('updateNotificationSettings', { pushEnabled: true })
  await payTo(5)
  await register(addressAt(6))
  await payTo(6)
  await expect.poll(() => later.told, soon).toHaveLength(3)
  // Payments 1, 2, 4 and 6. The page has three titles, as the first was told to the page before
  // it.
  expect((await ask('fetchNotifications', { instanceId: 'a' })).data).toHaveLength(4)
  later.close()
})

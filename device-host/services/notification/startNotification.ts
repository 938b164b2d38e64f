/*
 * Watches the chains for payments to registered accounts and pushes them to the sockets of each
 * installation. A connecting socket starts a timer; each round loads the clients that listen,
 * reads the histories on chains whose tip has moved, stores new receipts in the client book and
 * then emits them. The requests below work on the same book: they register accounts, page through
 * receipts, mark them and change settings. Whatever replaces a client's accounts or their `known`
 * goes through `inTurn`, so that a round and a registration don't overwrite each other.
 */
import type { Socket } from 'socket.io'
import { EAppSocketEventNames, ENotificationPushMessageAckAction } from '@shared/endpoints/serverEnums'
import type { ReceivedNotification } from '@shared/types/notification'
import { isRecord, readText } from '../../readFields'
import { takeTurns } from '../../chains/takeTurns'
import type { StartService } from '../Service'
import type { Client, Receipt } from './Client'
import { createClientBook } from './createClientBook'
import { describeReceipt } from './describeReceipt'
import { findReceipts, identify } from './findReceipts'
import { historyLimit, registerAccounts } from './registerAccounts'
import { wantsNews } from './wantsNews'

const pauseMs = 1000
const pageSize = 30
/** As many accounts as an installation may have watched. */
const maxAccount = 20

/** Tells each installation of the payments to its accounts. It looks at the chains while somebody listens. */
export const startNotification: StartService = ({ chains, openStore }) => {
  const book = createClientBook({ openStore })
  // The value is the installation's `instanceId`; several sockets may share one, and each of them
  // is told.
  const sockets = new Map<Socket, string>()
  /** A chain is looked at again once it has another tip, or somebody new to tell. */
  const tips = new Map<string, string>()
  // Registrations and looks at the chains both change what is known of an account.
  const inTurn = takeTurns()
  let timer: ReturnType<typeof setTimeout> | undefined

  const describe = (client: Client, receipt: Receipt) => {
    const networkName = chains.find(({ network }) => network.id === receipt.networkId)?.network.name ?? ''
    return describeReceipt({ receipt, client, networkName })
  }

  /** Again to whoever comes back without having got it. */
  const tell = (client: Client) => {
    const listening = [...sockets].filter(([, instanceId]) => instanceId === client.instanceId)
    // Receipts are kept newest first, so reversing sends the oldest first. Nothing is marked here:
    // until `acknowledge` does so, the next call sends the same ones again.
    const waiting = client.receipts.filter(({ isArrived, isRead }) => !isArrived && !isRead).reverse()
    for (const [socket] of listening) {
      for (const receipt of waiting) {
        socket.emit(EAppSocketEventNames.notification, describe(client, receipt))
      }
    }
  }

  const lookAtChain = async ({ chain, clients }: { chain: (typeof chains)[number]; clients: Client[] }) => {
    const { id } = chain.network
    const isWatched = clients.some(({ accounts }) => accounts.some(({ networkId }) => networkId === id))
    // A chain on which no listening client has an account isn't even opened.
    if (!isWatched) return
    const running = await chain.open()
    const tip = await running.readTip?.()
    // Without a tip there is nothing to compare, so such a chain is never searched for payments.
    if (tip === undefined || tip === tips.get(id)) return
    let isWhole = true
    for (const client of clients) {
      // The newest known transaction of each account, by index, to be compared after the histories
      // are read.
      const before = client.accounts.map(({ known }) => known[0])
      const isNew = ({ id: receiptId }: Receipt) => !client.receipts.some((known) => known.id === receiptId)
      let found: Receipt[] = []
      for (const account of client.accounts.filter(({ networkId }) => networkId === id)) {
        const history = await running.readHistory({ account, limit: historyLimit }).catch(() => undefined)
        if (!history) {
          // One account's trouble is not the others', whose news would be known next time, and never told.
          isWhole = false
          continue
        }
        // Must run before `known` is overwritten, as it gets the account with its old list.
        // Blocked transactions give no receipt but still become known.
        const news = findReceipts({ account, history }).filter(({ txid }) => !client.blocked.includes(txid))
        account.known = history.data.map(identify)
        // A payment that a kill took out of the chain comes back into it.
        found = [...found, ...news.filter(isNew)]
      }
      // If no account has another newest transaction, there is nothing to save or tell. Accounts
      // on other chains are compared too, but haven't changed in this call.
      if (client.accounts.every(({ known }, index) => known[0] === before[index])) continue
      const isWanted = wantsNews(client)
      if (isWanted) client.receipts = [...found, ...client.receipts].sort((a, b) => b.time - a.time)
      // Saved before it is told, so a page doesn't hear of a receipt that a restart would have
      // forgotten. With notifications off, only the new `known` is saved.
      await book.save(client)
      if (isWanted) tell(client)
    }
    // After a failed read the tip stays unset, so the next round reads all histories of this chain
    // again; accounts that were read by then already know their payments.
    if (isWhole) tips.set(id, tip)
  }

  const look = async () => {
    const listening = new Set(sockets.values())
    const clients = (await book.list()).filter(({ instanceId }) => listening.has(instanceId))
    // One chain's trouble is not the others', and it is looked at again.
    for (const chain of chains) await lookAtChain({ chain, clients }).catch(() => undefined)
  }

  const lookAgain = () => {
    // At most one timer waits, however many sockets connect. The pause begins when a round has
    // ended, so slow chains stretch the interval instead of piling up rounds.
    clearTimeout(timer)
    timer = setTimeout(() => {
      void inTurn(look)
        // The store has closed: the host is ending.
        .catch(() => undefined)
        .then(() => {
          // Rounds end with the last socket; the next `connect` starts them again.
          if (sockets.size > 0) lookAgain()
        })
    }, pauseMs)
  }

  const acknowledge = async (client: Client, { msgId, action }: Record<string, unknown>) => {
    const receipt = client.receipts.find(({ id }) => id === msgId)
    // An unknown `msgId` is ignored without an error. Every other ack marks the receipt as
    // arrived, and only `readed` marks it as read, too.
    if (!receipt) return
    receipt.isArrived = true
    if (action === ENotificationPushMessageAckAction.readed) receipt.isRead = true
    await book.save(client)
  }

  const findClient = (input: Record<string, unknown>) => book.get(readText(input, 'instanceId'))
  const countUnread = ({ receipts }: Client) => receipts.filter(({ isRead }) => !isRead).length
  const describeSettings = ({ settings }: Client) => ({
    ...settings,
    maxAccount,
    supportNetworks: chains.map(({ network: { id, impl } }) => ({ networkId: id, impl })),
  })

  return {
    calls: {
      registerNotifications: async ({ input }) => {
        const client = await findClient(input)
        await inTurn(() => registerAccounts({ client, input, chains }))
        await book.save(client)
        return { badges: countUnread(client) }
      },
      ackNotification: async ({ input }) => {
        await acknowledge(await findClient(input), input)
        return {}
      },
      fetchNotifications: async ({ input }) => {
        const client = await findClient(input)
        // The cursor is an index into the receipts; a missing or unreadable one means 0. With 70
        // receipts the pages answer '30', '60' and then an empty `next`.
        const start = Number(input.cursor) || 0
        const data = client.receipts.slice(start, start + pageSize).map((receipt): ReceivedNotification => {
          const { id: msgId, time: createdAt, isRead } = receipt
          return { msgId, createdAt, isRead, message: describe(client, receipt) }
        })
        const hasMore = client.receipts.length > start + pageSize
        return { data, next: hasMore ? String(start + pageSize) : '' }
      },
      fetchNotificationBadge: async ({ input }) => ({ badges: countUnread(await findClient(input)) }),
      readAllNotifications: async ({ input }) => {
        const client = await findClient(input)
        for (const receipt of client.receipts) receipt.isRead = true
        await book.save(client)
        return {}
      },
      blockNotification: async ({ input }) => {
        const client = await findClient(input)
        // The newest 100 are kept. This only holds back receipts to come; those already stored
        // stay in the list.
        client.blocked = [readText(input, 'txId'), ...client.blocked].slice(0, 100)
        await book.save(client)
        return {}
      },
      fetchNotificationSettings: async ({ input }) => describeSettings(await findClient(input)),
      updateNotificationSettings: async ({ input }) => {
        const client = await findClient(input)
        const { pushEnabled, accountActivityPushEnabled } = input
        // Only a boolean changes a setting; anything else leaves it as it was.
        if (typeof pushEnabled === 'boolean') client.settings.pushEnabled = pushEnabled
        if (typeof accountActivityPushEnabled === 'boolean') {
          client.settings.accountActivityPushEnabled = accountActivityPushEnabled
        }
        if (!wantsNews(client)) {
          // Waits for a running registration or round, which might otherwise put accounts back
          // after they were emptied. Switched on again, the client has no accounts until the app
          // registers them anew.
          await inTurn(async () => {
            client.accounts = []
          })
        }
        await book.save(client)
        return describeSettings(client)
      },
    },
    connect: (socket) => {
      const { instanceId } = socket.handshake.auth
      if (typeof instanceId !== 'string') return
      sockets.set(socket, instanceId)
      socket.on('disconnect', () => void sockets.delete(socket))
      socket.on(EAppSocketEventNames.ack, (ack: unknown, answer: unknown) => {
        if (!isRecord(ack) || typeof answer !== 'function') return
        void book
          .get(instanceId)
          .then((client) => acknowledge(client, ack))
          .then(() => answer())
          // The page then says it again, by a request.
          .catch(() => undefined)
      })
      // A tip seen while others listened says nothing about this client's accounts, so all chains
      // are read again in the next round.
      tips.clear()
      void book
        .get(instanceId)
        .then(tell)
        .catch(() => undefined)
      lookAgain()
    },
    stop: async () => {
      clearTimeout(timer)
      // An emptied map also keeps a round that is still running from setting the timer again.
      sockets.clear()
      // An empty turn of its own: it is over once the work queued before it has ended.
      await inTurn(async () => undefined)
    },
  }
}

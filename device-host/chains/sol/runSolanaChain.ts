/*
 * Puts a ledger behind the interface of a running chain. Balances and tokens are read from the
 * machine's accounts, history and earlier payments from the ledger's entries, and both are shaped
 * into the answers that callers expect. Whatever changes the chain goes through the ledger:
 * payments from the giver are built and signed here and take the same send as a user's
 * transaction.
 */
import { createHash } from 'node:crypto'
import {
  AccountRole,
  appendTransactionMessageInstruction,
  createKeyPairSignerFromPrivateKeyBytes,
  createTransactionMessage,
  getBase64EncodedWireTransaction,
  isAddress,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
  signTransactionMessageWithSigners,
} from '@solana/kit'
import type { Address } from '@solana/kit'
import { getTransferSolInstruction } from '@solana-program/system'
import { EOnChainHistoryTxStatus, EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTokens, OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { ServerError } from '../../services/ServerError'
import { assetKey } from '../assetKey'
import { formatAmount } from '../formatAmount'
import type { ChainAccount, RunningChain } from '../LocalChain'
import { takeTurns } from '../takeTurns'
import { answerRpcRequest } from './answerRpcRequest'
import { createLedger } from './createLedger'
import type { Ledger, LedgerEntry } from './createLedger'
import { describeTransaction } from './describeTransaction'
import { findHoldings, readTokens } from './readTokens'
import { readTransaction } from './readTransaction'
import { Refused } from './Refused'

type SolanaChain = RunningChain & {
  /** As if so many blocks had gone by. */
  skipBlocks: (count: number) => Promise<void>
}

/** In lamports. */
const firstCoins = 10_000_000_000n
/**
 * For one signature: the fee estimates here reckon with a single signer.
 */
const signatureFee = 5000n
/** In millionths of a lamport for each compute unit. Nobody competes here, so any price does. */
const unitPrices = [10_000, 50_000, 100_000]
const mostUnits = 1_400_000

/** The chain's `readAddress` has seen it. */
const toAddress = (text: string): Address => {
  if (isAddress(text)) return text
  throw new ServerError({ code: 400, message: `${text} is no address` })
}

/**
 * The moves are needed besides the addresses: a token transfer names the token accounts, so an
 * owner who receives may not be among the message's addresses.
 */
const concerns = (address: string) => (entry: LedgerEntry) =>
  entry.addresses.some((known) => known === address) ||
  entry.moves.some(({ from, to }) => from === address || to === address)

/** An address that follows from a text. */
const deriveAddress = async (text: string): Promise<Address> => {
  // The hash gives the 32 bytes that a private key takes, so the same text leads to the same
  // address after a restart too.
  const seed = createHash('sha256').update(text).digest()
  return (await createKeyPairSignerFromPrivateKeyBytes(new Uint8Array(seed))).address
}

const giveTo = async ({
  ledger,
  address,
  amount,
  mark,
}: {
  ledger: Ledger
  address: Address
  amount: bigint
  /** Takes no part, and makes the payment known by it. */
  mark?: Address
}): Promise<string> => {
  const { giver, getBlocks, send } = ledger
  const transfer = getTransferSolInstruction({ source: giver, destination: address, amount })
  // The transfer ignores accounts beyond its own two, so the mark changes nothing but shows up
  // among the entry's addresses, where payOut looks for it.
  const marks = mark ? [{ address: mark, role: AccountRole.READONLY }] : []
  // The blockhash is part of what gets signed. Two payments alike in receiver, amount and mark
  // within one block have the same signature, and the ledger refuses the second as
  // AlreadyProcessed.
  const { blockhash, lastValidBlockHeight } = getBlocks().getLatest()
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(giver, empty),
    (paid) =>
      setTransactionMessageLifetimeUsingBlockhash(
        { blockhash, lastValidBlockHeight: BigInt(lastValidBlockHeight) },
        paid,
      ),
    (timed) =>
      appendTransactionMessageInstruction({ ...transfer, accounts: [...transfer.accounts, ...marks] }, timed),
  )
  return send({ wire: getBase64EncodedWireTransaction(await signTransactionMessageWithSigners(message)) })
}

/** Answers from a machine of its own. */
export const runSolanaChain = async ({
  network,
  stateDir,
}: {
  network: ServerNetwork
  stateDir: string
}): Promise<SolanaChain> => {
  const ledger = await createLedger({ stateDir: `${stateDir}/sol` })
  const { svm, getBlocks, getEntry, listEntries } = ledger
  // First coins and payouts share this one queue, because both look for an earlier payment before
  // they pay. If two overlapped, both could find none and pay twice.
  const giveInTurn = takeTurns()

  const describeTokens = (txs: OnChainHistoryTx[]): OnChainHistoryTokens => {
    const contracts = txs.flatMap(({ sends, receives }) => [...sends, ...receives].map(({ token }) => token))
    // The chain's coin is always among them, as value and fee are told in it even when only tokens
    // moved.
    const tokens = readTokens({ ledger, network, contracts: ['', ...contracts] })
    return Object.fromEntries(
      tokens.map((token) => [assetKey({ networkId: network.id, contract: token.info.address }), token]),
    )
  }

  // A mint comes twice if the owner has two accounts for it, and emptied accounts count too.
  const findTokens = async ({ address }: ChainAccount) =>
    findHoldings(ledger, address).map(({ token }) => String(token.mint))

  return {
    giveFirstCoins: ({ address }) =>
      giveInTurn(async () => {
        // Entries outlast a restart, so nobody gets first coins twice. An address that already
        // appears in any entry, even through somebody else's payment, gets none.
        if (!listEntries().some(concerns(address)))
          await giveTo({ ledger, address: toAddress(address), amount: firstCoins })
      }),
    readAccount: async ({ account: { address } }) => {
      const balance = svm.getBalance(toAddress(address)) ?? 0n
      const balanceParsed = formatAmount({ amount: balance, decimals: network.decimals })
      return { address, balance: balance.toString(), balanceParsed }
    },
    findTokens,
    readTokens: async ({ contracts, account }) =>
      readTokens({ ledger, network, contracts, owner: account && toAddress(account.address) }),
    readHistory: async ({ account: { address }, tokenAddress, limit }) => {
      // An empty tokenAddress asks for the chain's coin, so only undefined lets everything
      // through.
      const isAbout = ({ sends, receives }: OnChainHistoryTx) =>
        tokenAddress === undefined || [...sends, ...receives].some(({ token }) => token === tokenAddress)
      const found = listEntries()
        .filter(concerns(address))
        .map((entry) => describeTransaction({ network, address, entry }))
        .filter(isAbout)
      // Cut only after both filters, so hasMore is exact: 21 found with a limit of 20 give 20
      // items and true.
      const data = found.slice(0, limit)
      return { data, tokens: describeTokens(data), nfts: {}, hasMore: found.length > limit }
    },
    readTransaction: async ({ txid, account }) => {
      const entry = getEntry(txid)
      // An unknown id counts as pending. That includes a transaction that couldn't pay its fee,
      // since it leaves no entry.
      if (!entry) return { data: { tx: txid, status: EOnChainHistoryTxStatus.Pending } }
      // Without an account, the transaction is told as its fee payer sees it.
      const address = account?.address ?? entry.addresses[0] ?? ''
      const item = describeTransaction({ network, address, entry })
      // The entry's own block counts: at slot 100 there is 1 confirmation at height 100, and 4 at
      // height 103.
      const confirmations = getBlocks().getHeight() - entry.slot + 1
      return { data: { ...item, confirmations }, tokens: describeTokens([item]) }
    },
    estimateFee: async () => ({
      baseFee: formatAmount({ amount: signatureFee, decimals: network.decimals }),
      feeSol: unitPrices.map((price) => ({ computeUnitPrice: String(price) })),
    }),
    isUsualFee: async ({ fee }) => {
      // Unit prices are in millionths: 100,000 times 1,400,000 units is 140,000 lamports, and
      // 145,000 with the signature. The given fee is in whole coins, so it is scaled to lamports
      // first, and up to ten times the highest, 1,450,000, passes.
      const highest = Number(signatureFee) + (Math.max(...unitPrices) * mostUnits) / 1e6
      return fee * 10 ** network.decimals <= 10 * highest
    },
    send: async ({ tx, isSent }) => {
      const { signature } = readTransaction(tx)
      // Sending again gives the same id. Without this, the ledger's preflight would refuse the
      // repeated transaction as AlreadyProcessed.
      if (isSent || getEntry(signature)) return signature
      return ledger.send({ wire: tx }).catch((error: unknown) => {
        if (!(error instanceof Refused)) throw error
        // A program tells its reason only there, such as "insufficient lamports".
        const reasons = error.outcome.logs.filter((line) => !line.startsWith('Program '))
        throw new ServerError({ code: error.code, message: [error.message, ...reasons].join('. ') })
      })
    },
    describeRecipient: async ({ from, to }) => {
      const account = svm.getAccount(toAddress(to))
      // Only a move that the sender signed counts, since tokens can leave an account without its
      // owner's signature.
      const hasPaid = listEntries().some(
        ({ moves, wire }) =>
          moves.some((move) => move.from === from && move.to === to) &&
          readTransaction(wire).signers.some((signer) => signer === from),
      )
      const { TRUE, FALSE } = EServerInteractedStatus
      return { isContract: account.exists && account.executable, interacted: hasPaid ? TRUE : FALSE }
    },
    bridge: {
      findDepositAddress: (order) => deriveAddress(`deposit ${order}`),
      payOut: ({ order, to, amount }) =>
        giveInTurn(async () => {
          // The mark follows from the order, so a payout asked for again finds the first payment
          // and returns its id. A failed one doesn't count and is tried anew.
          const mark = await deriveAddress(`payout ${order}`)
          const paid = listEntries().find(({ addresses, failure }) => !failure && addresses.includes(mark))
          if (paid) return paid.signature
          const txid = await giveTo({ ledger, address: toAddress(to), amount, mark })
          // The ledger's send returns an id even if the transaction got into no block, so only an
          // entry proves the payment. Without one the answer is undefined.
          return getEntry(txid)?.signature
        }),
    },
    callNode: (request) => answerRpcRequest({ ledger, request }),
    // Counts transactions rather than blocks, because the height grows with time even when nothing
    // has happened.
    readTip: async () => String(listEntries().length),
    skipBlocks: ledger.skip,
    // No transaction waits for a block, as send puts it into one at once, so this only moves the
    // height on by one.
    mine: () => ledger.skip(1),
    stop: ledger.stop,
  }
}

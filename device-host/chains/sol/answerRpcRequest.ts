/*
 * Answers JSON-RPC requests as a Solana node would, out of a local ledger. A request passes from
 * `answerRpcRequest` to `answer`, which finds its method by name in a table and calls it with the
 * ledger and the parameters. Readers check the parameters by position and refuse with a
 * ServerError, which the outermost function turns into an error answer. The describing functions
 * give ledger data its JSON shape; amounts held as bigint become numbers or text, as JSON has no
 * form for them.
 */
import {
  address,
  getBase64Decoder,
  getBase64Encoder,
  getCompiledTransactionMessageDecoder,
  isAddress,
} from '@solana/kit'
import type { Address, EncodedAccount, MaybeEncodedAccount } from '@solana/kit'
import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { readFields, readText } from '../../readFields'
import { ServerError } from '../../services/ServerError'
import { formatAmount } from '../formatAmount'
import type { Ledger, LedgerEntry } from './createLedger'
import type { Outcome } from './readOutcome'
import { readTransaction } from './readTransaction'
import { readUnitPrice } from './readUnitPrice'
import { Refused } from './Refused'
import { findHoldings } from './readTokens'
import { readMint, readTokenAccount, tokenPrograms } from './tokenAccounts'

type Params = readonly unknown[]
/**
 * The result may be a promise: `answer` is async, so its caller awaits either kind.
 */
type Method = (context: { ledger: Ledger; params: Params }) => unknown

/**
 * Typed as `never`, so that the readers below can use it as one branch of a conditional and still
 * return a plain value.
 */
const refuse = (message: string): never => {
  throw new ServerError({ code: -32602, message })
}

/**
 * Positions count from 0 here but from 1 in the message.
 */
const textAt = (params: Params, index: number): string => {
  const value = params[index]
  return typeof value === 'string' ? value : refuse(`invalid type: parameter ${index + 1} must be a string`)
}
const addressAt = (params: Params, index: number): Address => {
  const text = textAt(params, index)
  return isAddress(text) ? text : refuse('Invalid param: Invalid')
}
const textsAt = (params: Params, index: number): string[] => {
  const value = params[index]
  return Array.isArray(value)
    ? value.map(String)
    : refuse(`invalid type: parameter ${index + 1} must be a list`)
}
/**
 * Options that are left out or null are read as an empty object, so the methods needn't check for
 * them.
 */
const optionsAt = (params: Params, index: number) => readFields(params[index] ?? {})

/** Most answers tell which block they are about. */
const withSlot = (ledger: Ledger, value: unknown) => ({
  context: { slot: ledger.getBlocks().getHeight() },
  value,
})

/**
 * 1500000n with 6 decimals gives uiAmount 1.5 and uiAmountString "1.5". The number can lose digits
 * when the amount is large; both texts keep them.
 */
const describeAmount = ({ amount, decimals }: { amount: bigint; decimals: number }) => {
  const text = formatAmount({ amount, decimals })
  return { amount: amount.toString(), decimals, uiAmount: Number(text), uiAmountString: text }
}

/** Nothing where a node has no other form than the bytes. */
const parseData = ({ ledger, account }: { ledger: Ledger; account: EncodedAccount }) => {
  const describe = (type: string, info: Record<string, unknown>) => ({
    program: tokenPrograms.get(account.programAddress),
    parsed: { type, info },
    space: account.data.length,
  })
  // A token account doesn't hold its decimals, so its mint is fetched for them. Any other account
  // is tried as a mint itself, and what is neither gives undefined.
  const token = readTokenAccount(account)
  const mint = readMint(token ? ledger.svm.getAccount(token.mint) : account)
  if (!mint) return undefined
  const { decimals } = mint
  if (token) {
    // `state` is a number that picks its name from the list below: 1 gives "initialized".
    const { mint: mintAddress, owner, amount, state } = token
    return describe('account', {
      mint: mintAddress,
      owner,
      state: ['uninitialized', 'initialized', 'frozen'][state],
      isNative: token.isNative.__option === 'Some',
      tokenAmount: describeAmount({ amount, decimals }),
    })
  }
  const { supply, isInitialized, mintAuthority, freezeAuthority } = mint
  return describe('mint', {
    decimals,
    isInitialized,
    supply: supply.toString(),
    mintAuthority: mintAuthority.__option === 'Some' ? mintAuthority.value : null,
    freezeAuthority: freezeAuthority.__option === 'Some' ? freezeAuthority.value : null,
  })
}

const describeAccount = ({
  ledger,
  account,
  options,
}: {
  ledger: Ledger
  account: EncodedAccount | MaybeEncodedAccount
  options: Record<string, unknown>
}) => {
  // Only accounts looked up by address carry `exists`. The plain encoded kind lacks the field, so
  // its presence is tested first.
  if ('exists' in account && !account.exists) return null
  const { data, executable, lamports, programAddress } = account
  // The slice applies to raw bytes, not to the parsed form: offset 32 and length 32 give bytes 32
  // to 63. `space` still tells the full length.
  const { offset = 0, length = data.length } = readFields(options.dataSlice ?? {})
  const parsed = options.encoding === 'jsonParsed' ? parseData({ ledger, account }) : undefined
  return {
    data: parsed ?? [
      getBase64Decoder().decode(data.slice(Number(offset), Number(offset) + Number(length))),
      'base64',
    ],
    executable,
    lamports: Number(lamports),
    owner: programAddress,
    rentEpoch: 0,
    space: data.length,
  }
}

/**
 * Whatever is in the ledger counts as finalized at once, so there are no confirmations to count. A
 * signature without an entry gives null.
 */
const describeStatus = (entry: LedgerEntry | undefined) => {
  if (!entry) return null
  const err = entry.failure?.err ?? null
  return {
    slot: entry.slot,
    confirmations: null,
    confirmationStatus: 'finalized',
    err,
    status: err ? { Err: err } : { Ok: null },
  }
}

/**
 * `accounts` is a placeholder that simulateTransaction overwrites with the states asked for.
 */
const describeOutcome = ({ failure, logs, unitsConsumed, fee }: Outcome) => ({
  err: failure?.err ?? null,
  logs,
  unitsConsumed,
  fee: Number(fee),
  accounts: null,
  returnData: null,
})

/** What would become of a transaction of this message, and what it would pay. */
const simulateMessage = ({ ledger, message }: { ledger: Ledger; message: string }) => {
  const bytes = getBase64Encoder().encode(message)
  const { header } = getCompiledTransactionMessageDecoder().decode(bytes)
  // The machine tells the fee of whole transactions, so the signatures are left empty.
  const count = header.numSignerAccounts
  // A transaction is the number of signatures, 64 bytes for each, then the message: two signers
  // put 129 bytes in front. One byte is enough for the number as long as it is below 128.
  const wire = Buffer.concat([Buffer.from([count]), Buffer.alloc(64 * count), Buffer.from(bytes)])
  // The empty signatures would fail a check, hence `isSigned: false`.
  return ledger.simulate({ tx: readTransaction(wire.toString('base64')), isSigned: false })
}

/**
 * Partial, so that the type admits a name without a method, which `answer` has to handle.
 */
const methods: Partial<Record<string, Method>> = {
  getHealth: () => 'ok',
  // Slot and block height are the same number on this chain.
  getSlot: ({ ledger }) => ledger.getBlocks().getHeight(),
  getBlockHeight: ({ ledger }) => ledger.getBlocks().getHeight(),
  // At height 1,000,000 the epoch is 2 and the slot index 136,000, as two epochs take up 864,000
  // slots.
  getEpochInfo: ({ ledger }) => {
    const height = ledger.getBlocks().getHeight()
    const slotsInEpoch = 432_000
    return {
      absoluteSlot: height,
      blockHeight: height,
      epoch: Math.floor(height / slotsInEpoch),
      slotIndex: height % slotsInEpoch,
      slotsInEpoch,
      transactionCount: ledger.listEntries().length,
    }
  },
  getLatestBlockhash: ({ ledger }) => withSlot(ledger, ledger.getBlocks().getLatest()),
  isBlockhashValid: ({ ledger, params }) => withSlot(ledger, ledger.getBlocks().isRecent(textAt(params, 0))),

  // An address without an account has a balance of 0, not an error.
  getBalance: ({ ledger, params }) =>
    withSlot(ledger, Number(ledger.svm.getBalance(addressAt(params, 0)) ?? 0n)),
  getAccountInfo: ({ ledger, params }) => {
    const account = ledger.svm.getAccount(addressAt(params, 0))
    return withSlot(ledger, describeAccount({ ledger, account, options: optionsAt(params, 1) }))
  },
  // The answers keep the order of the addresses, with null in the place of an account that doesn't
  // exist.
  getMultipleAccounts: ({ ledger, params }) => {
    const accounts = textsAt(params, 0).map((text) => ledger.svm.getAccount(address(text)))
    const options = optionsAt(params, 1)
    return withSlot(
      ledger,
      accounts.map((account) => describeAccount({ ledger, account, options })),
    )
  },
  getMinimumBalanceForRentExemption: ({ ledger, params }) =>
    Number(ledger.svm.minimumBalanceForRentExemption(BigInt(Number(params[0])))),
  getTokenAccountsByOwner: ({ ledger, params }) => {
    const { mint, programId } = optionsAt(params, 1)
    const options = optionsAt(params, 2)
    // A request names a mint or a program. The one left out is undefined and matches nothing, so
    // both kinds go through the same test.
    const holdings = findHoldings(ledger, addressAt(params, 0)).filter(
      ({ account, token }) => token.mint === mint || account.programAddress === programId,
    )
    return withSlot(
      ledger,
      holdings.map(({ account }) => ({
        pubkey: account.address,
        account: describeAccount({ ledger, account, options }),
      })),
    )
  },

  getRecentPrioritizationFees: ({ ledger, params }) => {
    const accounts = params.length === 0 ? [] : textsAt(params, 0)
    const newest = ledger.getBlocks().getHeight()
    // With no accounts given, `every` holds for an empty list and all recent entries count.
    const isAbout = ({ addresses }: LedgerEntry) =>
      accounts.every((account) => addresses.some((known) => known === account))
    // At height 1000 this takes entries from slot 851 on.
    const recent = ledger.listEntries().filter((entry) => entry.slot > newest - 150 && isAbout(entry))
    return recent.map(({ slot, wire }) => ({
      slot,
      prioritizationFee: Number(readUnitPrice(readTransaction(wire).message)),
    }))
  },
  getFeeForMessage: ({ ledger, params }) => {
    const { fee, failure } = simulateMessage({ ledger, message: textAt(params, 0) })
    // Null tells that the message's blockhash isn't known. Other failures still give the fee,
    // since nothing else was asked.
    return withSlot(ledger, failure?.err === 'BlockhashNotFound' ? null : Number(fee))
  },
  simulateTransaction: ({ ledger, params }) => {
    const { sigVerify, replaceRecentBlockhash, accounts } = optionsAt(params, 1)
    // Both options count only when they are exactly true.
    const outcome = ledger.simulate({
      tx: readTransaction(textAt(params, 0)),
      isSigned: sigVerify === true,
      isRecent: replaceRecentBlockhash === true,
    })
    const addresses = readFields(accounts ?? {}).addresses
    const states = Array.isArray(addresses)
      ? addresses.map((text) => {
          // The state after the simulation comes first; an account it didn't report is read from
          // the ledger as it stands.
          const account =
            outcome.accounts?.find((one) => one.address === text) ?? ledger.svm.getAccount(address(text))
          return describeAccount({ ledger, account, options: {} })
        })
      : null
    // A failed simulation gives no account states, as its changes wouldn't take place.
    return withSlot(ledger, { ...describeOutcome(outcome), accounts: outcome.failure ? null : states })
  },
  sendTransaction: ({ ledger, params }) => {
    const skipPreflight = optionsAt(params, 1).skipPreflight === true
    return ledger.send({ wire: textAt(params, 0), skipPreflight })
  },

  // A list with one status per signature, in the same order, so that the caller can match them by
  // position.
  getSignatureStatuses: ({ ledger, params }) =>
    withSlot(
      ledger,
      textsAt(params, 0).map((signature) => describeStatus(ledger.getEntry(signature))),
    ),
  getTransaction: ({ ledger, params }) => {
    const entry = ledger.getEntry(textAt(params, 0))
    if (!entry) return null
    const { wire, slot, time, failure, fee, logs, unitsConsumed, balances, loadedAddresses } = entry
    // The version is read again from the stored bytes, as it isn't taken from the entry.
    const { version } = readTransaction(wire).message
    return {
      slot,
      blockTime: time,
      transaction: [wire, 'base64'],
      version,
      meta: {
        err: failure?.err ?? null,
        fee: Number(fee),
        preBalances: balances.before.map(Number),
        postBalances: balances.after.map(Number),
        logMessages: logs,
        computeUnitsConsumed: unitsConsumed,
        loadedAddresses,
      },
    }
  },
}

const answer = async ({ ledger, request }: { ledger: Ledger; request: Record<string, unknown> }) => {
  const name = readText(request, 'method')
  const method = methods[name]
  if (!method) throw new ServerError({ code: -32601, message: `Method not found: ${name}` })
  // Parameters that aren't a list count as none.
  return method({ ledger, params: Array.isArray(request.params) ? request.params : [] })
}

/** As a node answers, for as many of its methods as a wallet needs. */
export const answerRpcRequest = async ({
  ledger,
  request,
}: {
  ledger: Ledger
  request: Record<string, unknown>
}): Promise<JsonRpcAnswer> => {
  // The id is echoed so that the caller can match the answer; one that is neither number nor text
  // becomes 0.
  const id = typeof request.id === 'number' || typeof request.id === 'string' ? request.id : 0
  try {
    // The `await` has to stay inside the `try`, or a rejected promise would get past the `catch`.
    return { jsonrpc: '2.0', id, result: await answer({ ledger, request }) }
  } catch (error) {
    // Only errors meant for the caller become answers; anything else is thrown on to whoever
    // called this.
    if (!(error instanceof ServerError)) throw error
    const { code, message } = error
    // A refused transaction sends its outcome along, so the wallet can show the logs of what
    // failed.
    const data = error instanceof Refused ? describeOutcome(error.outcome) : undefined
    return { jsonrpc: '2.0', id, error: { code, message, data } }
  }
}

/*
 * Builds the wallet object that Sui's libraries use to connect, hear of changes and sign, for
 * transactions and for the older transaction blocks. Each signing feature turns its input into hex
 * or serialized text and sends it to the wallet through one helper, which also converts refusals.
 * Accounts arrive both from connecting and from wallet events; both ways lead to learnAccounts,
 * which replaces the shared list and tells listeners only when something differs.
 */
import type {
  StandardEventsListeners,
  SuiSignAndExecuteTransactionBlockOutput,
  SuiWalletFeatures,
  Wallet,
  WalletAccount,
} from '@mysten/wallet-standard'
import { createEmitter } from '@bridge/createEmitter'
import type { SuiEvent, SuiSiteAccount } from '@bridge/suiMessages'
import { bytesToBase64, bytesToHex, hexToBytes } from '../bytes'
import type { Ask } from '../connectWallet'
import { toStandardError } from '../toStandardError'
import { walletIcon } from '../walletIcon'

/**
 * Answers of the wallet. The newer form says `bytes` where the two older ones say
 * `transactionBlockBytes` and `messageBytes`.
 */
type Signed = { bytes: string; signature: string }
type Paid = Signed & { digest: string; rawEffects?: number[] }
type SignedBlock = { transactionBlockBytes: string; signature: string }
type SignedMessage = { messageBytes: string; signature: string }

/** Sites with an older library have only the second way. */
const serializeBlock = async (block: { toJSON?: () => Promise<string>; serialize: () => string }) =>
  block.toJSON ? block.toJSON() : block.serialize()

/** The wallet as Sui's libraries want it, in both generations. */
export function createSuiWallet({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: SuiEvent) => void) => void
}): Wallet & { features: Required<Omit<SuiWalletFeatures, 'sui:getCapabilities'>> } {
  const events = createEmitter<{ change: Parameters<StandardEventsListeners['change']>[0] }>()
  // The text of an empty list, so a first answer without accounts counts as no change.
  let known = '[]'
  let accounts: readonly WalletAccount[] = []

  // The parameters travel as the one entry of an array. A failure with code 4001 becomes a
  // WalletStandardError, and others are thrown on as they came.
  const call = async <Answer>(method: string, parameters: object = {}): Promise<Answer> => {
    try {
      return (await ask({ method, params: [parameters] })) as Answer
    } catch (error) {
      throw toStandardError(error)
    }
  }

  // Lists are compared as JSON text, so another order or another chain counts as a change too. If
  // connecting brings one account and the wallet then reports the same one by event, the second
  // call stops at the comparison: sites hear of one change, and the array stays the same object.
  const learnAccounts = (next: SuiSiteAccount[]) => {
    const text = JSON.stringify(next)
    if (text === known) return
    known = text
    accounts = next.map(({ address, publicKey, chain }) => ({
      address,
      publicKey: hexToBytes(publicKey),
      chains: [chain as `sui:${string}`],
      features: accountFeatures,
    }))
    events.emit('change', { accounts })
  }
  onEvent(({ params }) => learnAccounts(params.accounts))

  const signMessage = (message: Uint8Array) =>
    call<SignedMessage>('signMessage', { messageSerialize: bytesToHex(message) })

  const features: ReturnType<typeof createSuiWallet>['features'] = {
    'standard:connect': {
      version: '1.0.0',
      // A silent connection asks for getAccounts instead of connect. The answer passes through
      // learnAccounts first, so the list returned is the one the accounts getter gives.
      connect: async ({ silent } = {}) => {
        learnAccounts(await call(silent ? 'getAccounts' : 'connect'))
        return { accounts }
      },
    },
    'standard:disconnect': { version: '1.0.0', disconnect: () => call('disconnect') },
    'standard:events': {
      version: '1.0.0',
      on: (name, listener) => {
        events.on(name, listener)
        // The caller gets the way to stop listening, bound to this same name and listener.
        return () => events.off(name, listener)
      },
    },
    'sui:signPersonalMessage': {
      version: '1.1.0',
      // Uses the same request as sui:signMessage and only renames messageBytes to bytes.
      signPersonalMessage: async ({ message }) => {
        const { messageBytes: bytes, signature } = await signMessage(message)
        return { bytes, signature }
      },
    },
    'sui:signMessage': { version: '1.0.0', signMessage: ({ message }) => signMessage(message) },
    'sui:signTransaction': {
      version: '2.0.0',
      signTransaction: async ({ transaction, account: { address }, chain }) =>
        call<Signed>('signTransaction', {
          transaction: await transaction.toJSON(),
          account: { address },
          chain,
        }),
    },
    'sui:signAndExecuteTransaction': {
      version: '2.0.0',
      signAndExecuteTransaction: async ({ transaction, account: { address }, chain }) => {
        // The effects come as a list of numbers and leave as base64 text; when they are absent, an
        // empty list is encoded.
        const {
          bytes,
          signature,
          digest,
          rawEffects = [],
        } = await call<Paid>('signAndExecuteTransaction', {
          transaction: await transaction.toJSON(),
          account: { address },
          chain,
        })
        return { bytes, signature, digest, effects: bytesToBase64(rawEffects) }
      },
    },
    'sui:signTransactionBlock': {
      version: '1.0.0',
      signTransactionBlock: async ({ transactionBlock, chain }) =>
        call<SignedBlock>('signTransactionBlock', {
          blockSerialize: await serializeBlock(transactionBlock),
          chain,
        }),
    },
    'sui:signAndExecuteTransactionBlock': {
      version: '1.0.0',
      // Here the options go along and the wallet's answer is returned unchanged, whereas the newer
      // feature converts the effects.
      signAndExecuteTransactionBlock: async ({ transactionBlock, chain, options }) =>
        call<SuiSignAndExecuteTransactionBlockOutput>('signAndExecuteTransactionBlock', {
          blockSerialize: await serializeBlock(transactionBlock),
          chain,
          options,
        }),
    },
  }
  // Only names with `sui:` are listed for an account; connecting and events belong to the wallet.
  // learnAccounts reads this constant, so it must not receive accounts before this line has run.
  const accountFeatures = Object.keys(features).filter((name) => name.startsWith('sui:')) as `sui:${string}`[]

  return {
    version: '1.0.0',
    name: 'Kelvra',
    icon: walletIcon,
    chains: ['sui:mainnet'],
    features,
    // A getter is needed because learnAccounts replaces the array: a plain property would keep the
    // empty list from the start.
    get accounts() {
      return accounts
    },
  }
}

/*
 * Gives sites a Bitcoin provider whose methods turn positional arguments into named parameters and
 * send them through `ask`. Changes of account or network come in through `onEvent` and reach the
 * site's listeners only if they differ from the value kept in `known`. That value comes from an
 * earlier event, or from a lookup that starts when a listener is added.
 */
import type { BtcEvent } from '@bridge/btcMessages'
import { createEmitter } from '@bridge/createEmitter'
import type { Ask } from '../connectWallet'
import { refuseWithCode } from '../refuseWithCode'

type Events = { accountsChanged: string[]; networkChanged: string }
type AddOrRemove = <Name extends keyof Events>(
  name: Name,
  listener: (value: Events[Name]) => void,
) => BitcoinProvider

type PsbtOptions = {
  /** True unless it says otherwise. */
  autoFinalized?: boolean
  /** Missing: all inputs of the account. */
  toSignInputs?: { index: number; address?: string; publicKey?: string; sighashTypes?: number[] }[]
}

type PaymentOptions = {
  feeRate?: number
  /** The wallet sends none, and has to know that the site wants one. */
  memo?: string
  memos?: string[]
}

/**
 * Taken from `createMethods`, so a method added there is part of the provider's type at once.
 */
type BitcoinProvider = ReturnType<typeof createMethods> & {
  on: AddOrRemove
  removeListener: AddOrRemove
}

const createMethods = (call: (method: string, params?: object) => Promise<unknown>) => ({
  requestAccounts: () => call('requestAccounts'),
  getAccounts: () => call('getAccounts'),
  getPublicKey: () => call('getPublicKey'),
  getBalance: () => call('getBalance'),
  getNetwork: () => call('getNetwork'),
  switchNetwork: (network: string) => call('switchNetwork', { network }),
  getChain: () => call('getChain'),
  switchChain: (chain: string) => call('switchChain', { chain }),
  sendBitcoin: (toAddress: string, satoshis: number, options?: PaymentOptions) => {
    // Only these three fields go to the wallet; whatever else the site puts into its options stays
    // behind.
    const { feeRate, memo, memos } = options ?? {}
    return call('sendBitcoin', { toAddress, satoshis, feeRate, memo, memos })
  },
  signMessage: (message: string, type = 'ecdsa') => call('signMessage', { message, type }),
  signPsbt: (psbtHex: string, options?: PsbtOptions) => call('signPsbt', { psbtHex, options }),
  signPsbts: (psbtHexs: string[], options?: PsbtOptions | PsbtOptions[]) =>
    call('signPsbts', { psbtHexs, options }),
  pushTx: (rawTx: string) => call('pushTx', { rawTx }),
  pushPsbt: (psbtHex: string) => call('pushPsbt', { psbtHex }),
  getNetworkFees: () => call('getNetworkFees'),
  getUtxos: (address: string, amount: number) => call('getUtxos', { address, amount }),
  getBlockHeight: () => call('getBlockHeight'),
})

/** Bitcoin as sites find it: there is no standard for it. */
export function createBitcoinProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: BtcEvent) => void) => void
}): BitcoinProvider {
  const events = createEmitter<Events>()
  /** Many sites load their page anew with each change: what was so before must not count as one. */
  const known: { [Name in keyof Events]?: string } = {}

  // Values are compared as text: after ['a'], a second ['a'] is silent and ['b'] is told. The
  // first value is only stored. An empty account list becomes an empty text, which still counts as
  // known, so the first account after it is a change.
  const learn = <Name extends keyof Events>(name: Name, next: Events[Name]) => {
    const before = known[name]
    known[name] = String(next)
    if (before !== undefined && before !== String(next)) events.emit(name, next)
  }
  const lookUp = async (name: keyof Events) => {
    if (known[name] !== undefined) return
    const method = name === 'accountsChanged' ? 'getAccounts' : 'getNetwork'
    // A failed lookup leaves the value unknown, and the next listener added for that name tries
    // again.
    const found = await ask({ method }).catch(() => undefined)
    // An event may have come in during the wait. It is newer than this answer, so `??=` lets it
    // stand.
    if (found) known[name] ??= String(found)
  }

  onEvent((event) => {
    if (event.method === 'wallet_events_accountChanged') learn('accountsChanged', event.params.accounts)
    else if (event.params) learn('networkChanged', event.params)
  })

  const provider: BitcoinProvider = {
    ...createMethods((method, params) => ask({ method, params }).catch(refuseWithCode)),
    on: (name, listener) => {
      events.on(name, listener)
      // Not awaited, because sites expect `on` to return the provider at once for chaining.
      void lookUp(name)
      return provider
    },
    removeListener: (name, listener) => {
      events.off(name, listener)
      return provider
    },
  }
  return provider
}

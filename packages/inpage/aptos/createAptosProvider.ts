/*
 * Offers two older interfaces for Aptos sites, whose methods pass requests on through ask.
 * Connection, account, network and message signing are shared. They differ in transactions: one
 * takes a payload and has the chain's library write it, loading that when needed, while the other
 * hands on bytes as text and does without the library.
 */
import type {
  InputGenerateTransactionPayloadData,
  MoveFunctionId,
  SimpleEntryFunctionArgumentTypes,
} from '@aptos-labs/ts-sdk'
import type { Ask } from '../connectWallet'
import { refuseWithCode } from '../refuseWithCode'
import type { AptosLibrary } from './aptosLibrary'

type Payload = { function: string; type_arguments: string[]; arguments: unknown[] }
type Options = Partial<
  Record<'max_gas_amount' | 'gas_unit_price' | 'sequence_number' | 'expiration_timestamp_secs', string>
>
/** As decimal numbers with commas. */
type Bytes = string

/** In the words of the network's nodes. */
type NodePayload = {
  function: MoveFunctionId
  type_arguments?: string[]
  arguments: SimpleEntryFunctionArgumentTypes[]
}
type Asked = NodePayload | InputGenerateTransactionPayloadData

/** Left as it is, the function would be called without its arguments. */
const readAsked = (asked: Asked): InputGenerateTransactionPayloadData =>
  'arguments' in asked
    ? { function: asked.function, typeArguments: asked.type_arguments, functionArguments: asked.arguments }
    : asked

const createCall = (ask: Ask) => {
  // Rejected requests go through refuseWithCode, so both interfaces refuse in the same way.
  const call = (method: string, ...params: unknown[]) => ask({ method, params }).catch(refuseWithCode)
  const shared = {
    connect: () => call('connect'),
    account: () => call('account'),
    disconnect: () => call('disconnect'),
    network: () => call('network'),
    signMessage: (message: object) => call('signMessage', message),
  }
  return { call, shared }
}

/** For sites from before the wallet standard, which leave it to the wallet to put a transaction together. */
export function createAptosProvider({ ask, load }: { ask: Ask; load: () => Promise<AptosLibrary> }) {
  const { call, shared } = createCall(ask)
  // Takes both forms of payload: type_arguments and arguments become typeArguments and
  // functionArguments, and the library's own form stays as it is. This runs before the request, so
  // when loading or writing fails, the wallet is never asked.
  const write = async (payload: Asked) => (await load()).writePayload(readAsked(payload))
  return {
    ...shared,
    // The wallet answers this one with JSON text, which the site gets as an object;
    // signTransaction below hands its answer on unparsed.
    signAndSubmitTransaction: async (payload: Asked): Promise<unknown> =>
      JSON.parse(String(await call('signAndSubmitTransaction', await write(payload)))),
    signTransaction: async (payload: Asked) => call('signTransaction', await write(payload)),
  }
}

/** For still older ones, which pass transactions on as bytes. */
export function createMartianProvider({ ask }: { ask: Ask }) {
  const { call, shared } = createCall(ask)
  return {
    ...shared,
    // The payload keeps the node's names here, and the wallet puts the transaction together.
    generateTransaction: (sender: string, payload: Payload, options?: Options) =>
      call('generateTransaction', { sender, payload, options }),
    // Bytes need methods of their own in the wallet, as the same names in the other interface
    // carry a written payload.
    signTransaction: (transaction: Bytes) => call('martianSignTransaction', transaction),
    signAndSubmitTransaction: (transaction: Bytes) => call('martianSignAndSubmitTransaction', transaction),
    // Takes what has been signed before, so that signing and submitting can be two steps.
    submitTransaction: (signed: Bytes) => call('submitTransaction', signed),
    signGenericTransaction: (transaction: object) => call('signGenericTransaction', transaction),
    createCollection: (collection: object) => call('createCollection', collection),
    createToken: (token: object) => call('createToken', token),
  }
}

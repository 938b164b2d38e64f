import type { InputGenerateTransactionPayloadData } from '@aptos-labs/ts-sdk'
import type { Ask } from '../connectWallet'
import { refuseWithCode } from '../refuseWithCode'
import type { AptosLibrary } from './aptosLibrary'

type Payload = { function: string; type_arguments: string[]; arguments: unknown[] }
type Options = Partial<
  Record<'max_gas_amount' | 'gas_unit_price' | 'sequence_number' | 'expiration_timestamp_secs', string>
>
/** As decimal numbers with commas. */
type Bytes = string

const createCall = (ask: Ask) => {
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
  const write = async (payload: InputGenerateTransactionPayloadData) => (await load()).writePayload(payload)
  return {
    ...shared,
    signAndSubmitTransaction: async (payload: InputGenerateTransactionPayloadData): Promise<unknown> =>
      JSON.parse(String(await call('signAndSubmitTransaction', await write(payload)))),
    signTransaction: async (payload: InputGenerateTransactionPayloadData) =>
      call('signTransaction', await write(payload)),
  }
}

/** For still older ones, which pass transactions on as bytes. */
export function createMartianProvider({ ask }: { ask: Ask }) {
  const { call, shared } = createCall(ask)
  return {
    ...shared,
    generateTransaction: (sender: string, payload: Payload, options?: Options) =>
      call('generateTransaction', { sender, payload, options }),
    signTransaction: (transaction: Bytes) => call('martianSignTransaction', transaction),
    signAndSubmitTransaction: (transaction: Bytes) => call('martianSignAndSubmitTransaction', transaction),
    submitTransaction: (signed: Bytes) => call('submitTransaction', signed),
    signGenericTransaction: (transaction: object) => call('signGenericTransaction', transaction),
    createCollection: (collection: object) => call('createCollection', collection),
    createToken: (token: object) => call('createToken', token),
  }
}

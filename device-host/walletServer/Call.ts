/*
 * Types a server call as an async function that gets the request's input with the host's networks
 * and rates, and resolves to the reply belonging to its name.
 */
import type { ServerCallName, ServerReply } from '@shared/endpoints/serverCalls'
import type { CurrencyRate } from '@shared/types/currencyRate'
import type { ServedNetwork } from './createServedNetwork'

export type CallContext = {
  /** Query and body in one, as they came. */
  input: Record<string, unknown>
  networks: ServedNetwork[]
  exchangeRates: CurrencyRate[]
}

export type Call<Name extends ServerCallName> = (context: CallContext) => Promise<ServerReply<Name>>

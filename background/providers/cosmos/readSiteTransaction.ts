import type { CosmosEncodedTx } from '@chains/cosmos/transactions/CosmosEncodedTx'
import { readEncodedTx } from '@chains/cosmos/transactions/readEncodedTx'
import { readOrRefuse } from '../readOrRefuse'

/** What a site wants signed, in either of the two ways. */
export const readSiteTransaction = (signDoc: unknown): CosmosEncodedTx =>
  readOrRefuse(() => readEncodedTx({ signDoc }).toObject())

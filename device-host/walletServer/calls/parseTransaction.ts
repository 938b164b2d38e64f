/*
 * Tells whether the recipient of an encoded transaction is a contract, asking the node for it.
 */
import { EParseTxType } from '@shared/endpoints/serverEnums'
import type { Call } from '../Call'
import { isContract } from '../chain/isContract'
import { parseTransaction as parse } from '../chain/parseTransaction'
import { readNetwork } from '../readInput'

/** Tells what only the chain knows; the app builds the display itself. */
export const parseTransaction: Call<'parseTransaction'> = async (context) => {
  const { node } = readNetwork(context)
  // Undefined for input that can't be parsed or has no recipient; the node isn't asked then.
  const to = parse(context.input.encodedTx)?.to
  return {
    type: EParseTxType.Unknown,
    isConfirmationRequired: false,
    parsedTx: { to: { isContract: to !== undefined && (await isContract({ node, address: to })) } },
  }
}

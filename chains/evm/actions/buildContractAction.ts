/*
 * Reads a call by the ERC-20, ERC-721 and ERC-1155 standards and returns the first action that a
 * builder makes of it. If none does but a function was recognised, the action just carries its
 * name and arguments.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import type { ActionContext } from './ActionContext'
import { buildNftTransferAction } from './buildNftTransferAction'
import { buildTokenAction } from './buildTokenAction'
import { leaveFunctions } from './listWarnings'

/** What a call of a standard contract does, or at least its name. Nothing for other contracts. */
export async function buildContractAction(context: ActionContext): Promise<DecodedTxAction | undefined> {
  const { tx } = context
  const decoder = new EVMContractDecoder()
  const erc20 = decoder.parseERC20(tx)
  const nfts = [decoder.parseERC721(tx), decoder.parseERC1155(tx)].filter((call) => call !== null)

  // The order matters: ERC-20 and ERC-721 share the selectors of approve and transferFrom, so the
  // data can't tell them apart. The token lookup inside decides, and undefined passes the call on
  // to the NFT readings.
  const tokenAction = erc20 && (await buildTokenAction({ context, call: erc20 }))
  if (tokenAction) return tokenAction
  for (const call of nfts) {
    const action = await buildNftTransferAction({ context, call })
    if (action) return action
  }
  const call = erc20 ?? nfts[0]
  if (!call) return undefined
  return {
    type: EDecodedTxActionType.FUNCTION_CALL,
    isOfToken: true,
    functionCall: {
      from: tx.from,
      to: tx.to,
      functionName: call.name,
      functionHash: call.selector,
      args: call.args.map(String),
      ...(leaveFunctions.includes(call.name) && { isExplained: true }),
    },
  }
}

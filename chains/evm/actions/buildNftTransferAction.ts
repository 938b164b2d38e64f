/*
 * Turns a safeTransferFrom call into a transfer action. It gives up with undefined when the
 * function is another, the item moves between two other accounts or the lookup finds no NFT, and
 * buildContractAction then tries the next reading.
 */
import type { TransactionDescription } from 'ethers'
import { nameNft } from '@shared/nfts/nameNft'
import { buildNftId } from '@shared/nfts/nftIds'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { EErc721TxDescriptionName } from '../decoder/txDescriptionNames'
import { isBetweenOthers } from '../../base/actions/isBetweenOthers'
import type { ActionContext } from './ActionContext'
import { buildTransferAction } from './buildTransferAction'
import { getShownRecipient } from './getShownRecipient'

/** Both standards call it alike. Nothing for other functions and for NFTs that nobody knows. */
export async function buildNftTransferAction({
  context,
  call,
}: {
  context: ActionContext
  call: TransactionDescription
}): Promise<DecodedTxAction | undefined> {
  if (call.name !== EErc721TxDescriptionName.SafeTransferFrom) return undefined
  const [from = '', to = '', nftId = ''] = call.args.map(String)
  if (isBetweenOthers({ from, to, accountAddress: context.accountAddress })) return undefined
  const collectionAddress = context.tx.to
  const nft = await context.getNFT({ collectionAddress, nftId })
  if (!nft) return undefined
  const name = nameNft({ ...nft, itemId: nftId })
  // Five inputs are the ERC-1155 form (from, to, id, amount, data), so the fourth argument is the
  // amount. The ERC-721 forms have three or four inputs and move a single item, hence "1".
  return buildTransferAction({
    context,
    transfer: {
      from,
      to: getShownRecipient({ context, to }),
      tokenIdOnNetwork: buildNftId({ collectionAddress, itemId: nftId }),
      amount: call.fragment.inputs.length === 5 ? String(call.args[3]) : '1',
      name,
      icon: nft.metadata?.image ?? '',
      symbol: name,
      isNFT: true,
      NFTType: nft.collectionType,
    },
  })
}

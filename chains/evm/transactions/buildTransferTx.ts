/*
 * Builds the unsigned transaction for a send. An NFT goes first, then the native coin, then a
 * token; only the native coin travels in `value`, while the others are calls to their contract
 * with the receiver in the data. Amounts in text become whole units on the way.
 */
import { ENFTType } from '@shared/enums/nftType'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import {
  EErc1155MethodSelectors,
  EErc20MethodSelectors,
  EErc721MethodSelectors,
} from '../decoder/methodSelectors'
import { encodeCall } from './encodeCall'

const { hexlify, isHexString } = hexHelpers

/** Of native coins, a token or an NFT. */
export function buildTransferTx({
  transferInfo,
  decimals: nativeDecimals,
}: {
  transferInfo: TransferInfo
  /** Of the native coin. */
  decimals: number
}): EvmEncodedTx {
  const { from, to, amount, tokenInfo, nftInfo, hexData } = transferInfo
  // An empty text becomes undefined, so that it fails the check like a missing receiver.
  checkIsDefined(to || undefined, 'buildEncodedTx ERROR: transferInfo.to is missing')
  // Wins over tokenInfo where both are given.
  if (nftInfo) {
    return {
      from,
      to: nftInfo.nftAddress,
      value: '0x0',
      data: encodeNftTransfer({ ...transferInfo, nftInfo }),
    }
  }
  const { address, decimals, isNative } = checkIsDefined(
    tokenInfo,
    'buildEncodedTx ERROR: transferInfo.tokenInfo and transferInfo.nftInfo are both missing',
  )
  // Checked without `|| undefined`, because 0 decimals are valid.
  checkIsDefined(decimals, 'buildEncodedTx ERROR: transferInfo.tokenInfo.decimals missing')
  if (isNative) {
    // Scaled by the network's decimals, not the token's: 1.5 with 18 decimals is 15 * 10^17 units.
    const value = hexlify(parseAmount({ amount, decimals: nativeDecimals }))
    return { from, to, value, data: isHexString(hexData) ? hexData : '0x' }
  }
  checkIsDefined(address || undefined, 'buildEncodedTx ERROR: transferInfo.tokenInfo.address missing')
  const data = encodeCall({
    selector: EErc20MethodSelectors.tokenTransfer,
    types: ['address', 'uint256'],
    values: [to, parseAmount({ amount, decimals })],
  })
  return { from, to: address, value: '0x0', data }
}

function encodeNftTransfer({
  from,
  to,
  amount,
  nftInfo: { nftId, nftType },
}: TransferInfo & { nftInfo: NonNullable<TransferInfo['nftInfo']> }): string {
  // Ids and counts have no fractions, hence 0 decimals.
  const readWhole = (number: string) => parseAmount({ amount: number, decimals: 0 })
  const id = readWhole(nftId)
  // The amount isn't used here, as an ERC-721 id is a single piece. Every other type is encoded as
  // ERC-1155.
  if (nftType === ENFTType.ERC721) {
    return encodeCall({
      selector: EErc721MethodSelectors.safeTransferFrom,
      types: ['address', 'address', 'uint256'],
      values: [from, to, id],
    })
  }
  return encodeCall({
    selector: EErc1155MethodSelectors.safeTransferFrom,
    types: ['address', 'address', 'uint256', 'uint256', 'bytes'],
    values: [from, to, id, readWhole(amount), '0x00'],
  })
}

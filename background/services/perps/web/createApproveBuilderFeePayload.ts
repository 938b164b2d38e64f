/*
 * Builds the approval of a builder's fee in two forms that share one message: typed data to sign
 * and the action to send. Sharing it keeps the nonce, rate and builder the same in both, without
 * which the signature wouldn't fit the action.
 */
import { PERPS_EMPTY_ADDRESS } from '@shared/constants/perps'
import { numberToHex } from '@shared/numbers/numberToHex'
import { isTestnet } from '../createPerpsClients'

/**
 * Names, types and order of these fields enter the EIP-712 hash, so any change gives another
 * signature. The message's `signatureChainId` and `type` aren't listed and so aren't signed.
 */
const types = {
  EIP712Domain: [
    { name: 'name', type: 'string' },
    { name: 'version', type: 'string' },
    { name: 'chainId', type: 'uint256' },
    { name: 'verifyingContract', type: 'address' },
  ],
  'HyperliquidTransaction:ApproveBuilderFee': [
    { name: 'hyperliquidChain', type: 'string' },
    { name: 'maxFeeRate', type: 'string' },
    { name: 'builder', type: 'address' },
    { name: 'nonce', type: 'uint64' },
  ],
}

/** What the user signs, and what the exchange is sent with that signature. */
export function createApproveBuilderFeePayload({
  builderAddress,
  maxFeeRate,
  chainId: givenChainId,
}: {
  builderAddress: string
  maxFeeRate: string
  /** Hexadecimal or decimal. */
  chainId: string
}) {
  // `0x7a69` and `31337` both give 31337. Text that is no number gives NaN and is refused, as are
  // zero, negative and fractional ids.
  const chainId = Number(givenChainId)
  if (!Number.isSafeInteger(chainId) || chainId <= 0) throw new Error('A chain id is a number')
  const nonce = Date.now()
  const message = {
    maxFeeRate,
    builder: builderAddress.toLowerCase(),
    nonce,
    hyperliquidChain: isTestnet ? 'Testnet' : 'Mainnet',
    // The exchange takes no decimal one.
    signatureChainId: numberToHex(chainId),
    type: 'approveBuilderFee',
  }
  return {
    apiPayload: { action: message, nonce, vaultAddress: null },
    typedData: {
      domain: {
        name: 'HyperliquidSignTransaction',
        version: '1',
        chainId,
        verifyingContract: PERPS_EMPTY_ADDRESS,
      },
      primaryType: 'HyperliquidTransaction:ApproveBuilderFee',
      types,
      message,
    },
  }
}

/*
 * Builds the entry function payload of a token transfer, with the function chosen by how the token
 * is written. An empty token or one with "::" goes to the coin function as its type argument. Any
 * other is the first argument of the fungible one, ahead of recipient and amount.
 */
import { APTOS_NATIVE_COIN } from '@shared/constants/nativeCoins'
import { ENTRY_FUNCTION_PAYLOAD } from './encodedTx'
import type { AptosPayload } from './encodedTx'
import { APTOS_TRANSFER_FUNC, FUNGIBLE_METADATA_TYPE, FUNGIBLE_TRANSFER_FUNC } from './functions'

/** A coin is called by its type, a fungible asset by the address of its object. */
const getTokenType = (tokenAddress: string): 'coin' | 'fungible' =>
  tokenAddress.includes('::') ? 'coin' : 'fungible'

export const generateTransferCoin = ({
  to,
  units,
  tokenAddress,
}: {
  to: string
  /**
   * In the token's smallest unit. It leaves as a decimal string, so amounts above 2^53 aren't
   * rounded.
   */
  units: bigint
  /** Empty for APT. */
  tokenAddress: string
}): AptosPayload =>
  tokenAddress && getTokenType(tokenAddress) === 'fungible'
    ? {
        type: ENTRY_FUNCTION_PAYLOAD,
        function: FUNGIBLE_TRANSFER_FUNC,
        arguments: [tokenAddress, to, units.toString()],
        type_arguments: [FUNGIBLE_METADATA_TYPE],
      }
    : {
        type: ENTRY_FUNCTION_PAYLOAD,
        function: APTOS_TRANSFER_FUNC,
        arguments: [to, units.toString()],
        type_arguments: [tokenAddress || APTOS_NATIVE_COIN],
      }

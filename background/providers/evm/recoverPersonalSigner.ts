/*
 * Hashes the text as a personal message, recovers who signed it, and gives that address in lower
 * case for comparing.
 */
import { recoverAddress } from 'ethers'
import { hashMessage } from '@chains/evm/core/hashMessage'
import { EMessageTypesEth } from '@shared/enums/messageTypes'

export const recoverPersonalSigner = ({ message, signature }: { message: string; signature: string }) =>
  recoverAddress(
    hashMessage({ messageType: EMessageTypesEth.PERSONAL_SIGN, message }),
    signature,
  ).toLowerCase()

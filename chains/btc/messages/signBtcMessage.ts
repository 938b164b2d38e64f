/*
 * Signs a text for an address, as a BIP-322 witness or as a 65-byte ECDSA signature. The encoding
 * read from the address and the requested type together pick the form.
 */
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { BtcSigner } from '../core/findSigners'
import { validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { signBip322 } from './bip322'
import { signEcdsaMessage } from './ecdsaMessage'

/** Without a type, the form that other wallets verify for the address. Legacy addresses have one form only. */
export function signBtcMessage({
  network,
  address,
  signer,
  type,
  message,
  sigOptions,
}: Pick<UnsignedMessage, 'type' | 'message' | 'sigOptions'> & {
  network: BtcForkNetwork
  address: string
  signer: BtcSigner
}): Uint8Array {
  const { encoding } = validateBtcAddress({ network, address })
  // A request for ECDSA wins even for Taproot. Otherwise Taproot takes BIP-322 whatever the type,
  // and P2WPKH only on request.
  const isBip322 =
    type === EMessageTypesBtc.ECDSA
      ? false
      : encoding === EAddressEncodings.P2TR ||
        (type === EMessageTypesBtc.BIP322 && encoding !== EAddressEncodings.P2PKH)
  if (isBip322) return signBip322({ message, signer })
  const { privateKey } = signer
  // With `noScriptType` the first byte for P2WPKH counts from 31 instead of 39.
  return signEcdsaMessage({
    network,
    message,
    privateKey,
    encoding: sigOptions?.noScriptType ? undefined : encoding,
  })
}

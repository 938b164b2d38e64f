/*
 * Answers the requests for Bitcoin and its forks. The coin's name is resolved to a title and a
 * network first, and these then steer addresses, messages and PSBTs alike. Handlers work out what
 * they need before they ask the owner, and sign after that. Payments sent piece by piece have a
 * function of their own in signTransaction.
 */
import { signBtcMessage } from '@chains/btc/messages/signBtcMessage'
import { verifyBtcMessage } from '@chains/btc/messages/verifyBtcMessage'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createDeviceKeys } from '../../air-gap/createDeviceKeys'
import { DeviceFailure, type DeviceHandlers } from '../../firmware/DeviceSide'
import { confirmAddress } from '../createAddressHandler'
import { requireText, showMessage } from '../showMessage'
import { readPsbt } from './readPsbt'
import { findCoin, getSharedAddress, getSigner } from './signers'
import { signTransaction } from './signTransaction'

export const bitcoinHandlers: DeviceHandlers = {
  GetAddress: async ({ coin_name, show_display, multisig, ...place }, device) => {
    const { title, network } = findCoin(coin_name)
    const { publicKey, payment } = await getSigner(place, { network, device })
    const { script_type } = place
    // A shared address is built from all its keys, and this device's public key is passed along
    // with them. Otherwise the address is the one that the signer's own key pays to.
    const address = multisig
      ? getSharedAddress({ multisig, script_type, publicKey, network })
      : payment.address
    await confirmAddress({ title, address, show_display }, device)
    return { type: 'Address', message: { address } }
  },

  SignMessage: async ({ coin_name, message, no_script_type, is_bip322_simple, ...place }, device) => {
    const { title, network } = findCoin(coin_name)
    const signer = await getSigner(place, { network, device })
    const { address } = signer.payment
    const text = requireText(message)
    const { BIP322, ECDSA } = EMessageTypesBtc
    await device.confirm(showMessage(title, message))
    // A simple BIP322 request wins over no_script_type when both are set. With neither, the type
    // is empty and the choice is left to signBtcMessage.
    const signature = signBtcMessage({
      network,
      address,
      signer,
      message: text,
      type: is_bip322_simple ? BIP322 : no_script_type ? ECDSA : '',
      sigOptions: { noScriptType: no_script_type ?? false },
    })
    return { type: 'MessageSignature', message: { address, signature: bytesHelpers.bytesToHex(signature) } }
  },

  VerifyMessage: async ({ coin_name, address = '', message, signature = '' }, device) => {
    const { title, network } = findCoin(coin_name)
    // Checked before anything is shown, so the owner isn't asked about a signature that doesn't
    // fit. No key of the device is needed for this.
    if (!verifyBtcMessage({ network, address, signature, message: requireText(message) })) {
      throw new DeviceFailure('Failure_InvalidSignature', 'Invalid signature')
    }
    const question = showMessage(title, message)
    await device.confirm({ ...question, rows: [{ label: 'Signed by', value: address }, ...question.rows] })
    return { type: 'Success', message: { message: 'Message verified' } }
  },

  SignPsbt: async ({ psbt = '', coin_name }, device) => {
    // A PSBT can spend from several paths, so it needs the seed to derive a key for each, where
    // other requests name a single path.
    const { seed } = await device.getPhrase()
    // Nothing is signed by reading: sign is a function that is called only after the owner has
    // agreed.
    const { question, sign } = readPsbt({ psbt, keys: createDeviceKeys(seed), coin: findCoin(coin_name) })
    await device.confirm(question)
    return { type: 'SignedPsbt', message: { psbt: sign() } }
  },

  SignTx: signTransaction,
}

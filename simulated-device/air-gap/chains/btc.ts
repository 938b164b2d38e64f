/*
 * Lets the simulated device show and sign messages for Bitcoin and its forks. The path's purpose
 * decides the kind of address, and the order's chain decides the network. Reading an order only
 * prepares the question and a function that signs, so no signature exists until that function is
 * called.
 */
import { signBtcMessage } from '@chains/btc/messages/signBtcMessage'
import { getBtcForkNetwork, type BtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { pubkeyToPayment } from '@chains/btc/sdk/payments'
import { EAirGapDataTypeBtc } from '@shared/airGap/EAirGapDataTypeBtc'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceKey } from '../createDeviceKeys'
import type { SignerChain } from '../SignerChain'

const { bytesToHex, hexToBytes } = bytesHelpers

const encodings: Partial<Record<string, EAddressEncodings>> = {
  "44'": EAddressEncodings.P2PKH,
  "49'": EAddressEncodings.P2SH_P2WPKH,
  "84'": EAddressEncodings.P2WPKH,
  "86'": EAddressEncodings.P2TR,
}

const getPayment = ({ key, path, network }: { key: DeviceKey; path: string; network: BtcForkNetwork }) => {
  // "m/84'/0'/0'" splits into "m", "84'", "0'" and "0'", so the second part gives P2WPKH. A
  // purpose outside the table leaves the encoding undefined.
  const [, purpose = ''] = path.split('/')
  return pubkeyToPayment({ pubkey: key.publicKey, encoding: encodings[purpose], network })
}

/**
 * The first keys come from the table above, so a new purpose there also adds an account here.
 */
export const btc: SignerChain = {
  firstKeys: Object.keys(encodings).map((purpose) => ({ path: `m/${purpose}/0'/0'` })),
  getAddress: ({ key, path, chain }) => getPayment({ key, path, network: getBtcForkNetwork(chain) }).address,
  read: ({ signData, dataType, chain, address, path, key }) => {
    const network = getBtcForkNetwork(chain)
    // The owner is shown the very text that is signed.
    const message = bytesHelpers.bytesToText(hexToBytes(signData))
    const type = dataType === EAirGapDataTypeBtc.Bip322Message ? EMessageTypesBtc.BIP322 : ''
    const signer = { ...key, payment: getPayment({ key, path, network }) }
    return {
      question: { kind: 'message', title: network.coinName, rows: [{ label: 'Message', value: message }] },
      sign: () => bytesToHex(signBtcMessage({ network, address, signer, type, message })),
    }
  },
}

import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { vaultFactory } from '@chains/vaultFactory'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EMessageTypesBtc, EMessageTypesEth, EMessageTypesSolana } from '@shared/enums/messageTypes'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { IMPL_BTC, IMPL_EVM, IMPL_SOL } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { normalizeElectrumToBip137 } from './normalizeElectrumToBip137'

type Params = { backgroundApi: BackgroundApi; accountId: string; networkId: string; message: string }

/** Gives the signature in the form in which other wallets of the chain verify it, and keeps a record of it. */
export async function signInternalMessage(params: Params): Promise<string> {
  const { backgroundApi, ...signed } = params
  const signature = await sign(params)
  await runAndLogFailure('A signature could not be recorded', () =>
    backgroundApi.serviceSignature.addSignMessageFromDapp(signed),
  )
  return signature
}

async function sign(params: Params): Promise<string> {
  const { accountId, networkId, message, backgroundApi } = params
  const signAs = (type: string, text = message) =>
    backgroundApi.serviceSend.signMessage({ accountId, networkId, unsignedMessage: { type, message: text } })
  switch (networkHelpers.getNetworkImpl({ networkId })) {
    case IMPL_BTC:
      return signWithBitcoin(params)
    case IMPL_EVM:
      // A text that looks like hex would be signed as the bytes it stands for: a login or a payment that nobody can read.
      return signAs(EMessageTypesEth.PERSONAL_SIGN, `0x${hexHelpers.utf8StringToHexString(message)}`)
    case IMPL_SOL:
      return signAs(EMessageTypesSolana.SIGN_MESSAGE)
    default:
      throw new NotImplemented()
  }
}

async function signWithBitcoin({ backgroundApi, message, ...query }: Params): Promise<string> {
  const vault = await vaultFactory.getVault(query)
  const { address, addressDetail } = await vault.getAccount()
  // Only the newer form can be verified for a taproot address, and only some read it for the others.
  const isTaproot = (await vault.validateAddress(address)).encoding === EAddressEncodings.P2TR
  const signature = await backgroundApi.serviceSend.signMessage({
    ...query,
    unsignedMessage: { type: isTaproot ? EMessageTypesBtc.BIP322 : EMessageTypesBtc.ECDSA, message },
    chainExtraParams: { receiveAddressPath: addressDetail.receiveAddressPath },
  })
  const isHex = /^([0-9a-f]{2})+$/i.test(signature)
  const text = isHex ? bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signature), 'base64') : signature
  return isTaproot ? text : normalizeElectrumToBip137(text, address)
}

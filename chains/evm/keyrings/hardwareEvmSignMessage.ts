/*
 * Has a hardware device sign one personal or typed data message. The call is prepared first, which
 * covers whatever can fail without the device, and only the function that this returns talks to
 * the SDK. The signature then goes through a last step together with the message and the expected
 * address.
 */
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import type { HardwareSdk } from '../../base/types'
import { hashTypedDataParts } from '../../base/typedData/hashTypedData'
import { listDomainFields } from '../../base/typedData/listDomainFields'
import { readTypedData } from '../../base/typedData/readTypedData'
import { getPersonalMessageHex } from './getPersonalMessageHex'
import { readDeviceMessageSignature } from './readDeviceMessageSignature'

/** Devices sign what they can show: no bare hashes, and no typed data of the first version. */
export async function hardwareEvmSignMessage({
  sdk,
  path,
  chainId,
  unsignedMsg,
  signerAddress,
  deviceParams: { dbDevice, deviceCommonParams },
}: {
  sdk: HardwareSdk
  path: string
  chainId: number
  unsignedMsg: UnsignedMessage
  signerAddress: string
  deviceParams: DeviceParams
}): Promise<string> {
  const { connectId, deviceId } = dbDevice
  const { type, message } = unsignedMsg
  const common = { ...deviceCommonParams, path, chainId }
  const { PERSONAL_SIGN, TYPED_DATA_V3, TYPED_DATA_V4 } = EMessageTypesEth

  const prepareCall = () => {
    if (type === PERSONAL_SIGN) {
      const messageHex = getPersonalMessageHex(message)
      return () => sdk.evmSignMessage(connectId, deviceId, { ...common, messageHex })
    }
    if (type !== TYPED_DATA_V3 && type !== TYPED_DATA_V4) {
      throw new KelvraLocalError(`Unsupported message type: ${type}`)
    }
    const read = readTypedData(message)
    // The domain's type is derived from the fields that the domain has. It comes before the
    // spread, so a message that declares `EIP712Domain` itself keeps its own version.
    const data = { ...read, types: { EIP712Domain: listDomainFields(read.domain), ...read.types } }
    const metamaskV4Compat = type === TYPED_DATA_V4
    // For devices that can't take the whole structure.
    const hashes = hashTypedDataParts({ ...data, version: metamaskV4Compat ? 4 : 3 })
    return () => sdk.evmSignTypedData(connectId, deviceId, { ...common, ...hashes, metamaskV4Compat, data })
  }
  // `prepareCall` runs before `convertDeviceResponse` is entered, so its own errors reach the
  // caller unchanged.
  const { signature } = await convertDeviceResponse(prepareCall())
  return readDeviceMessageSignature({ unsignedMsg, signature, signerAddress })
}

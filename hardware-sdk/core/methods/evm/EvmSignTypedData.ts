/*
 * Signs EIP-712 typed data on the device, either whole or by its two hashes. The way is picked
 * from the model, firmware and capabilities of the device and from the shape and size of the data.
 * Signing whole is a dialogue in which the device asks for types and values and gets them from the
 * caller's data; signing by hashes is a single call that needs both hashes from the caller. Either
 * way the answer must hold an address and a signature.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { Enum_Capability } from '../../../protocol/numbers'
import { HardwareError, TypedError } from '../../definitions/HardwareError'
import { DeviceModelToTypes, type ModelGroup } from '../../definitions/modelGroups'
import type { VersionRanges } from '../../facts/capabilityRules'
import { existCapability, getDeviceFirmwareVersion, getDeviceType } from '../../facts/deviceFacts'
import { isAtLeast } from '../../facts/versions'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { getMessageSuffix } from './getMessageSuffix'
import type { EvmMessageSignature } from './messages'
import { describeMembers, readMember, type EvmTypedData } from './typedData'

type Params = {
  path: string | number[]
  /** Without it, the hashes are signed. */
  data?: EvmTypedData
  metamaskV4Compat?: boolean
  domainHash?: string
  messageHash?: string
  chainId?: number
}

/**
 * True where a list directly holds another list: [[1]] counts, but [{ list: [1] }] doesn't,
 * because the object in between isn't a list. The search covers the types and the domain as well
 * as the message.
 */
const hasNestedArrays = (value: unknown): boolean => {
  if (typeof value !== 'object' || value === null) return false
  const isList = Array.isArray(value)
  return Object.values(value).some((item) => (isList && Array.isArray(item)) || hasNestedArrays(item))
}

/**
 * Two hex digits make a byte, so 0x0102 counts as 2. What isn't a string counts as 0.
 */
const countBytes = (hex: unknown) => (typeof hex === 'string' ? hexHelpers.stripHexPrefix(hex).length / 2 : 0)

/** The device reads the data itself where it can; else it gets the hashes, and shows no more than them. */
export class EvmSignTypedData extends SignMethod<Params, EvmMessageSignature> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'metamaskV4Compat', type: 'boolean' },
    { name: 'data', type: 'object' },
    { name: 'domainHash', type: 'hexString' },
    { name: 'messageHash', type: 'hexString' },
    { name: 'chainId', type: 'number' },
  ]
  override getVersionRange = (): VersionRanges => ({ model_zelk: { min: '2.1.9' } })

  override init(): void {
    super.init()
    const { data, domainHash, messageHash } = this.payload
    // Data whose primary type is EIP712Domain has no separate message, so it may come without
    // messageHash. For other data a lone domainHash is refused before the device is asked.
    if (domainHash && !messageHash && data && data.primaryType !== 'EIP712Domain') {
      throw new HardwareError(
        HardwareErrorCode.CallMethodInvalidParameter,
        'message_hash should only be empty when data.primaryType=EIP712Domain',
      )
    }
  }

  async run(): Promise<EvmMessageSignature> {
    const { features } = this.device
    // The choices below rest on the features, so they can't be made without them.
    if (!features) {
      throw TypedError('Device_InitializeFailed', 'Device initialization failed. Please try again.')
    }
    const { data } = this.payload
    // Devices outside model_zelk are taken to read typed data; those in it must report the
    // capability.
    const canRead =
      !this.isOf('model_zelk') || existCapability(features, Enum_Capability.Capability_EthereumTypedData)
    // Lists in lists or too much data lead to the hashes even on a device that can read. The
    // oldest message is for devices that can't read and have firmware below 2.2.0, so 2.1.9 gets
    // it and 2.2.0 doesn't.
    const message =
      canRead && data && !hasNestedArrays(data) && !this.hasBiggerData(data)
        ? await this.signWhole(data)
        : await this.signHashes({ isOldest: !canRead && !this.isFrom('2.2.0') })
    validateResult(message, ['address', 'signature'])
    return message
  }

  private isOf(group: ModelGroup): boolean {
    return DeviceModelToTypes[group].includes(getDeviceType(this.device.features))
  }

  private isFrom(version: string): boolean {
    return isAtLeast(getDeviceFirmwareVersion(this.device.features).join('.'), version)
  }

  private hasBiggerData({ message }: EvmTypedData): boolean {
    // The limit itself still fits: 1024 bytes are signed whole and 1025 by hash, or 1536 and 1537
    // where the device takes more. The measure is the member named data at the top of the message.
    const takesMore = this.isOf('model_tarnel1s') || (this.isOf('model_havra') && this.isFrom('4.4.0'))
    return countBytes(message.data) > (takesMore ? 1536 : 1024)
  }

  private async signHashes({ isOldest }: { isOldest: boolean }) {
    // Both hashes may be absent in init, since signing whole does without them, so they are
    // demanded here.
    validateParams(this.payload, [
      { name: 'domainHash', required: true },
      { name: 'messageHash', required: true },
    ])
    const { domainHash: domain_hash, messageHash: message_hash, chainId: chain_id } = this.payload
    if (!domain_hash) throw TypedError('Runtime', 'domainHash is required')
    const hashes = { address_n: this.address_n, domain_hash, message_hash }
    const suffix = getMessageSuffix(this.device)
    // The oldest message has no suffix and carries no chain_id.
    const { message } = isOldest
      ? await this.typedCall('EthereumSignMessageEIP712', 'EthereumMessageSignature', hashes)
      : await this.typedCall(`EthereumSignTypedHash${suffix}`, `EthereumMessageSignature${suffix}`, {
          ...hashes,
          chain_id,
        })
    return message
  }

  /** The device asks for one type and one value after the other, until it has all. */
  private async signWhole(data: EvmTypedData) {
    const suffix = getMessageSuffix(this.device)
    const expected = [
      `EthereumStructRequest${suffix}`,
      `EthereumValueRequest${suffix}`,
      `EthereumMessageSignature${suffix}`,
    ] as const
    // The device may answer with one of three types, now and after each acknowledgement, so the
    // same list serves the whole dialogue.
    let answer = await this.typedCall(`EthereumSignTypedData${suffix}`, expected, {
      address_n: this.address_n,
      primary_type: data.primaryType,
      metamask_v4_compat: this.payload.metamaskV4Compat,
      chain_id: this.payload.chainId,
    })
    // The device sets the order and number of rounds. A type or value that can't be found throws,
    // which ends the loop and rejects run.
    for (;;) {
      switch (answer.type) {
        case 'EthereumStructRequest':
        case 'EthereumStructRequestKelvra': {
          const members = describeMembers(answer.message.name ?? '', data.types)
          answer = await this.typedCall(`EthereumStructAck${suffix}`, expected, members)
          break
        }
        case 'EthereumValueRequest':
        case 'EthereumValueRequestKelvra': {
          const value = readMember(data, answer.message.member_path ?? [])
          answer = await this.typedCall(`EthereumValueAck${suffix}`, expected, value)
          break
        }
        // Both names of both requests are handled above, so what is left is the signature.
        default:
          return answer.message
      }
    }
  }
}

/*
 * Reads the public keys for many paths, in as many exchanges as the device's batch size makes
 * necessary. Paths and firmware support are checked before the first exchange, so a refused call
 * sends nothing. The answers are then gathered in the order of the paths, and their total is
 * compared with what was asked. Callers can therefore match keys to paths by index.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import type { MessageOf } from '../../../protocol/messageTable'
import { createDeviceNotSupportMethodError } from '../../definitions/ERRORS'
import { HardwareError } from '../../definitions/HardwareError'
import { DeviceModelToTypes } from '../../definitions/modelGroups'
import { supportBatchPublicKey } from '../../facts/capabilityRules'
import { getDeviceType, getFirmwareType } from '../../facts/deviceFacts'
import type { MethodDevice } from '../frame/MethodDevice'
import { isEqualBip44CoinType } from './paths'

type PublicKeys = {
  root_fingerprint: number | undefined
  /** In the order of the paths. */
  public_keys: string[]
  /**
   * The count of these is checked only when `includeNode` was set.
   */
  hd_nodes: MessageOf<'HDNode'>[]
}

/** One exchange for many keys. */
export async function batchGetPublickeys(
  { features, commands }: MethodDevice,
  items: readonly { address_n: number[]; show_display?: boolean }[],
  curve: string,
  coinType: number,
  { includeNode = false, ignoreCoinType }: { includeNode?: boolean; ignoreCoinType?: boolean } = {},
): Promise<PublicKeys> {
  if (items.some(({ address_n }) => address_n.length < 3)) {
    throw new HardwareError(HardwareErrorCode.ForbiddenKeyPath, 'Path length must be greater than 3')
  }
  if (!supportBatchPublicKey(features, { includeNode })) {
    throw createDeviceNotSupportMethodError('BatchGetPublickeys', getFirmwareType(features))
  }
  // Only an explicit false compares the coin types; with the option left out, `coinType` has no
  // effect.
  if (
    ignoreCoinType === false &&
    !items.every(({ address_n }) => isEqualBip44CoinType(address_n, coinType))
  ) {
    throw new HardwareError(HardwareErrorCode.ForbiddenKeyPath)
  }

  // 25 paths take two exchanges of 20 and 5 with the larger size, or three of 10, 10 and 5 with
  // the smaller.
  const size = DeviceModelToTypes.model_havra.includes(getDeviceType(features)) ? 20 : 10
  const found: PublicKeys = { root_fingerprint: undefined, public_keys: [], hd_nodes: [] }
  for (const batch of splitIntoChunks({ items, size })) {
    const { message } = await commands.typedCall('BatchGetPublickeys', 'EcdsaPublicKeys', {
      paths: batch.map(({ address_n, show_display }) => ({ address_n, show_display })),
      ecdsa_curve_name: curve,
      include_node: includeNode,
    })
    // Each batch overwrites this, so the last one's value is returned, while the lists below grow.
    found.root_fingerprint = message.root_fingerprint
    found.public_keys.push(...(message.public_keys ?? []))
    found.hd_nodes.push(...(message.hd_nodes ?? []))
  }

  const told = includeNode ? found.hd_nodes : found.public_keys
  // Only the total is compared. One key too few would leave later paths with the wrong key or
  // none, so nothing is returned then.
  if (told.length !== items.length) {
    const list = includeNode ? 'hd_nodes' : 'public_keys'
    throw new HardwareError(
      HardwareErrorCode.CallMethodError,
      `BatchGetPublickeys failed, ${list} length not match`,
    )
  }
  return found
}

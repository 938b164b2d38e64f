import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { RequestError, type Reply } from '@platform/ports/requests'
import type { EDeviceType } from '@shared/enums/deviceType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { BridgeReleaseInfo, Changelog } from '@shared/types/firmwareRelease'
import { HardwareError } from '../definitions/HardwareError'
import { DeviceTypeToModels, type ModelGroup } from '../definitions/modelGroups'
import { isAtLeast, isValidVersion } from '../facts/versions'

const bridgeReleaseVersion = '2.4.0'
/** The first firmware that older bridges can't talk to. */
const needsBridgeFrom: Partial<Record<ModelGroup, string>> = { model_havra: '4.3.0', model_zelk: '3.0.0' }

/** A program on desktops that reaches devices by their cable. Nothing when it isn't there. */
async function askBridge(): Promise<Reply | undefined> {
  try {
    return await platform.requests.send({ url: 'http://localhost:21320/', method: 'POST', timeoutMs: 3000 })
  } catch (error) {
    if (!(error instanceof RequestError) || error.kind !== 'timeout') return undefined
    throw new HardwareError(HardwareErrorCode.BridgeTimeoutError)
  }
}

export const checkBridge = async (): Promise<boolean> => (await askBridge()) !== undefined

function readVersion(reply: Reply): string {
  try {
    const told: unknown = JSON.parse(replyText(reply))
    return isPlainObject(told) && isValidVersion(told.version) ? told.version : '0.0.0'
  } catch {
    return '0.0.0'
  }
}

export async function getBridgeReleaseInfo({
  deviceType,
  firmwareVersions,
  changelog,
}: {
  deviceType: EDeviceType
  /** That of the device, and the one that it will get. */
  firmwareVersions: readonly (string | undefined)[]
  changelog: Changelog[]
}): Promise<BridgeReleaseInfo> {
  const reply = await askBridge()
  if (!reply) throw new HardwareError(HardwareErrorCode.BridgeNotInstalled)
  const from = DeviceTypeToModels[deviceType].map((model) => needsBridgeFrom[model]).find(Boolean)
  const isNeeded =
    from !== undefined && firmwareVersions.some((version) => version && isAtLeast(version, from))
  const shouldUpdate = isNeeded && !isAtLeast(readVersion(reply), bridgeReleaseVersion)
  return {
    shouldUpdate,
    status: shouldUpdate ? 'outdated' : 'valid',
    releaseVersion: bridgeReleaseVersion,
    changelog,
  }
}

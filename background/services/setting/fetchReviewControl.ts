import { gtVersion } from '@shared/helpers/gtVersion'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { BackgroundApi } from '../../api/BackgroundApi'

type Build = Pick<typeof platformEnv, 'isAppleStoreEnv' | 'isMas' | 'version'>

const getStoreKey = ({ isAppleStoreEnv, isMas }: Build): string | undefined => {
  if (isAppleStoreEnv) return 'Intelligent_Diligent_Resourceful_Capable'
  return isMas ? 'Mindful_Driven_Responsible_Curious' : undefined
}

/**
 * Whether this version may offer what a store only allows in versions that it has reviewed. Nothing for builds that
 * no such store hands out.
 */
export async function fetchReviewControl({
  backgroundApi: { callServer },
  build = platformEnv,
}: {
  backgroundApi: Pick<BackgroundApi, 'callServer'>
  build?: Build
}): Promise<boolean | undefined> {
  const key = getStoreKey(build)
  if (!key) return undefined
  const reply = await callServer('fetchSetting', { key })
  const settings = Array.isArray(reply) ? reply : []
  const [setting] = settings
  if (settings.length !== 1 || !isPlainObject(setting) || setting.key !== key) return true
  const { value } = setting
  if (typeof value !== 'string' || !value || !build.version) return true
  return !gtVersion(build.version, undefined, { version: value, bundleVersion: '' })
}

import { serverCalls } from '@shared/endpoints/serverCalls'
import { gtVersion } from '@shared/helpers/gtVersion'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { AxiosInstance } from 'axios'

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
  getClient,
  build = platformEnv,
}: {
  getClient: () => Promise<Pick<AxiosInstance, 'get'>>
  build?: Build
}): Promise<boolean | undefined> {
  const key = getStoreKey(build)
  if (!key) return undefined
  const client = await getClient()
  const reply = await client.get<ServerApiEnvelope>(serverCalls.fetchSetting.path, { params: { key } })
  const settings = Array.isArray(reply.data.data) ? reply.data.data : []
  const [setting] = settings
  if (settings.length !== 1 || !isPlainObject(setting) || setting.key !== key) return true
  const { value } = setting
  if (typeof value !== 'string' || !value || !build.version) return true
  return !gtVersion(build.version, undefined, { version: value, bundleVersion: '' })
}

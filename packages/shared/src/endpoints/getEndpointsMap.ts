import { requestHelper } from '@shared/request/requestHelper'
import { getEndpointsMapByDevSettings } from './getEndpointsMapByDevSettings'
import type { EndpointsMap } from './getEndpointsMapByDevSettings'

/** The servers in use now. */
export const getEndpointsMap = async (): Promise<EndpointsMap> =>
  getEndpointsMapByDevSettings(await requestHelper.getDevSettingsPersistAtom())

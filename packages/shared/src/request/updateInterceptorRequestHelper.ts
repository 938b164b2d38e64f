import { checkIsKelvraDomain } from '@shared/endpoints/endpoints'
import { requestHelper } from './requestHelper'
import type { RequestHooks } from './requestHelper'

/** At start-up: gives the request layer its way to the settings and to the IP table. */
export function updateInterceptorRequestHelper(hooks: Omit<RequestHooks, 'checkIsKelvraDomain'>): void {
  requestHelper.overrideMethods({ checkIsKelvraDomain, ...hooks })
}

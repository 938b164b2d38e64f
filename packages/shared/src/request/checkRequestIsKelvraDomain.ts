/*
 * Judges a request by its full address: `getUri` joins base URL and path first, so a relative path
 * counts with its base.
 */
import axios from 'axios'
import type { AxiosRequestConfig } from 'axios'
import { requestHelper } from './requestHelper'

export const checkRequestIsKelvraDomain = ({ config }: { config: AxiosRequestConfig }): Promise<boolean> =>
  requestHelper.checkIsKelvraDomain(axios.getUri(config))

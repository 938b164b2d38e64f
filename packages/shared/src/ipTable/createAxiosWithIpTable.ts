import { httpClient } from '@shared/request/httpClient'
import type { AxiosInstance, CreateAxiosDefaults } from 'axios'
import { createIpTableAdapter } from './createIpTableAdapter'

/** A client whose requests may go to the addresses of the IP table. */
export const createAxiosWithIpTable = (options: CreateAxiosDefaults = {}): AxiosInstance =>
  httpClient.create({ ...options, adapter: createIpTableAdapter(options) })

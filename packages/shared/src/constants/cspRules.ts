/*
 * Joins the configured hosts into content security policy directives, one string for each.
 */
import { EKelvraDomain } from '@shared/enums/kelvraDomain'
import { ASSETS_URL, WEB_APP_URL, WEB_APP_URL_DEV, WEB_APP_URL_SHORT } from './buildSettings'

const mainSite = `https://${EKelvraDomain.Main}`
/**
 * The wildcard doesn't match the bare domain, so images need both sources.
 */
const mainSubdomains = `https://*.${EKelvraDomain.Main}`

/** What pages of the desktop app may load. */
export const cspRules = [
  `default-src 'self' 'unsafe-inline' ${WEB_APP_URL} ${WEB_APP_URL_DEV} ${ASSETS_URL}`,
  'connect-src *',
  `img-src 'self' ${WEB_APP_URL} ${WEB_APP_URL_SHORT} ${mainSite} ${mainSubdomains} ${ASSETS_URL}`,
]

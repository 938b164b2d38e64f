import { WEB_APP_URL, WEB_APP_URL_DEV } from '@shared/constants/buildSettings'
import { EKelvraDeepLinkPath } from './EKelvraDeepLinkPath'

export const KELVRA_APP_DEEP_LINK_NAME = 'kelvra-wallet'
export const KELVRA_APP_DEEP_LINK = `${KELVRA_APP_DEEP_LINK_NAME}://`

export const WALLET_CONNECT_DEEP_LINK_NAME = 'wc'
export const WALLET_CONNECT_DEEP_LINK = `${WALLET_CONNECT_DEEP_LINK_NAME}://`

/** Links to these hosts may open the installed app instead of the web app. */
export const KELVRA_UNIVERSAL_LINK_HOST = new URL(WEB_APP_URL).host
export const KELVRA_UNIVERSAL_TEST_LINK_HOST = new URL(WEB_APP_URL_DEV).host

export const WalletConnectUniversalLinkPath = 'wc/connect/wc'
export const WalletConnectUniversalLinkPathSchema = `/${WalletConnectUniversalLinkPath}`
/** What dapps get: they add the last element themselves. */
export const WalletConnectUniversalLinkFull = `https://${KELVRA_UNIVERSAL_LINK_HOST}/wc/connect`

/** Followed by the parameters `code`, the pairing code, and `server`, for a transfer server of the user's own. */
export const TRANSFER_DEEPLINK_URL = `${KELVRA_APP_DEEP_LINK}${EKelvraDeepLinkPath.cross_device_transfer}/?`

/** Links that the app answers itself. */
export const VALID_DEEP_LINK = [`${KELVRA_APP_DEEP_LINK_NAME}:`, `${WALLET_CONNECT_DEEP_LINK_NAME}:`]
/** What the app's browser opens; pages without encryption are not among it. */
export const PROTOCOLS_SUPPORTED_TO_OPEN = ['https:', 'about:', 'blob:', ...VALID_DEEP_LINK]

import {
  KELVRA_APP_DEEP_LINK_NAME,
  WALLET_CONNECT_DEEP_LINK_NAME,
  WalletConnectUniversalLinkFull,
} from './deepLinks'
import { parseUrl } from './parseUrl'

const isWcUri = (text: string) => /^wc:/i.test(text)

/** Where a site waits for the wallet, from its link (EIP-1328) or one of the app's own around it. It holds a key. */
export function findWalletConnectUri(text: string): string | undefined {
  const trimmed = text.trim()
  if (isWcUri(trimmed)) return trimmed
  const link = parseUrl(trimmed)
  const isOwn =
    (link?.urlSchema === KELVRA_APP_DEEP_LINK_NAME &&
      link.urlPathList[0] === WALLET_CONNECT_DEEP_LINK_NAME) ||
    link?.url.startsWith(WalletConnectUniversalLinkFull)
  const uri = link?.urlParamList.uri
  return isOwn && uri && isWcUri(uri) ? uri : undefined
}

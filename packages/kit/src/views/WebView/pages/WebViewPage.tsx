import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page } from '@components/index'
import { canShowInFrame, WebView, type WebViewNavigation } from '@kit/components/WebView'
import { WebViewWebEmbed } from '@kit/components/WebViewWebEmbed/WebViewWebEmbed'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCanShowSites } from '@kit/hooks/useCanShowSites'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { openUrlExternal } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { pageSecrets, type EModalWebViewRoutes, type ModalWebViewParamList } from '@shared/routes'

type SiteProps = {
  url: string
  /** Where its links have led meanwhile. */
  shownUrl: string
  onMove: (url: string) => void
}

/** A web page over the app, or a button that leads to it where the app can't show it. */
function Site({ url, shownUrl, onMove }: SiteProps) {
  const { formatMessage } = useIntl()
  const canShow = useCanShowSites()
  const isInFront = useRouteIsFocused()
  const follow = ({ url: next, isInPlace }: WebViewNavigation) => {
    if (next && isInPlace) onMove(next)
    // A new window or another app. The page stays: an order may wait there for what is paid elsewhere.
    else if (next && isInFront) openUrlExternal(next)
  }
  if (canShow === undefined) return null
  return canShow && canShowInFrame(shownUrl) ? (
    <WebView src={url} allowpopups onNavigation={follow} />
  ) : (
    <Empty
      flex={1}
      icon="OpenOutline"
      title={formatMessage({ id: ETranslations.browser_own_tab })}
      description={safeParseURL(shownUrl)?.host}
      buttonProps={{
        children: formatMessage({ id: ETranslations.browser_open_site }),
        onPress: () => openUrlExternal(shownUrl),
      }}
    />
  )
}

export default function WebViewPage() {
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ModalWebViewParamList, EModalWebViewRoutes.WebView>()
  const { url, privateUrl, title, isWebEmbed, hashRoutePath, hashRouteQueryParams } = params
  useCloseWithoutSecret(privateUrl)
  const address = (privateUrl ? pageSecrets.read(privateUrl) : url) ?? ''
  // A link may lead to another site, which must not stand under the first one's name.
  const [move, setMove] = useState({ from: '', to: '' })
  const shownUrl = move.from === address ? move.to : address
  const site = safeParseURL(shownUrl)
  const name = site?.origin === safeParseURL(address)?.origin ? title : undefined
  return (
    <Page onClose={() => privateUrl && pageSecrets.drop(privateUrl)}>
      <Page.Header title={name ?? site?.host ?? ''} />
      <Page.Body>
        {isWebEmbed ? (
          <WebViewWebEmbed {...{ hashRoutePath, hashRouteQueryParams }} onClose={() => navigation.pop()} />
        ) : (
          address && (
            <Site url={address} shownUrl={shownUrl} onMove={(to) => setMove({ from: address, to })} />
          )
        )}
      </Page.Body>
    </Page>
  )
}

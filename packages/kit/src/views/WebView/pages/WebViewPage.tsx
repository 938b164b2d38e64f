import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page } from '@components/index'
import { canShowInFrame, WebView } from '@kit/components/WebView'
import { WebViewWebEmbed } from '@kit/components/WebViewWebEmbed/WebViewWebEmbed'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { platform } from '@platform/index'
import { openUrlExternal } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { pageSecrets, type EModalWebViewRoutes, type ModalWebViewParamList } from '@shared/routes'

/** A web page over the app, or a button that leads to it where the app can't show it. */
function Site({ url }: { url: string }) {
  const { formatMessage } = useIntl()
  const [canShow, setCanShow] = useState<boolean>()
  useEffect(() => {
    platform.webView.isSupported().then(
      (isSupported) => setCanShow(isSupported && canShowInFrame(url)),
      () => setCanShow(false),
    )
  }, [url])
  if (canShow === undefined) return null
  return canShow ? (
    <WebView src={url} />
  ) : (
    <Empty
      flex={1}
      icon="OpenOutline"
      title={formatMessage({ id: ETranslations.browser_own_tab })}
      description={safeParseURL(url)?.host}
      buttonProps={{
        children: formatMessage({ id: ETranslations.browser_open_site }),
        onPress: () => openUrlExternal(url),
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
  return (
    <Page onClose={() => privateUrl && pageSecrets.drop(privateUrl)}>
      <Page.Header title={title ?? safeParseURL(address)?.host ?? ''} />
      <Page.Body>
        {isWebEmbed ? (
          <WebViewWebEmbed {...{ hashRoutePath, hashRouteQueryParams }} onClose={() => navigation.pop()} />
        ) : (
          address && <Site url={address} />
        )}
      </Page.Body>
    </Page>
  )
}

import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlAuthParams } from '@shared/routes'
import { getLnurlAuthTexts } from './getLnurlAuthTexts'
import { LnurlHost } from './LnurlHost'

/** Asks whether a service may know the account. */
export function LnurlLogin({ request }: { request: LnurlAuthParams }) {
  const { accountId, networkId, lnurlDetails } = request
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { allowText, title, successText } = getLnurlAuthTexts(lnurlDetails.action)

  const approve = async () => {
    const login = { accountId, networkId, lnurlDetails }
    if (!(await tryWithToast(() => backgroundApiProxy.serviceLightning.lnurlAuth(login)))) return
    Toast.success({ title: formatMessage({ id: successText }) })
    navigation.popStack()
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: title })} />
      <Page.Body px="$5" py="$4" justifyContent="center">
        <LnurlHost
          url={lnurlDetails.url}
          text={formatMessage({ id: allowText }, { chain: 'Lightning Network' })}
        />
      </Page.Body>
      <Page.Footer onConfirmText={formatMessage({ id: ETranslations.global_approve })} onConfirm={approve} />
    </Page>
  )
}

/*
 * Puts an LNURL login to the user and, once they approve, has the background service carry it out.
 * A request from a site brings `$sourceInfo` and is answered through `dappApprove`; one from
 * within the wallet has none, and success merely leaves the modal stack. The action in the LNURL
 * details picks the title, the question and the success text, while the host shown is read from
 * the LNURL's own address.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Toast, type ClosePage } from '@components/index'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlAuthParams } from '@shared/routes'
import { getLnurlAuthTexts } from './getLnurlAuthTexts'
import { LightningPage } from './LightningPage'
import { LnurlHost } from './LnurlHost'
import type { LnurlRequest } from './LnurlRequest'

/** Asks whether a service may know the account. */
export function LnurlLogin({ request }: { request: LnurlRequest<LnurlAuthParams> }) {
  const { accountId, networkId, lnurlDetails, $sourceInfo: sourceInfo } = request
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const dappApprove = useDappApproveAction({ id: sourceInfo?.id })
  const { allowText, title, successText } = getLnurlAuthTexts(lnurlDetails.action)

  const approve = async (close: ClosePage) => {
    const login = { accountId, networkId, lnurlDetails }
    // A login that fails ends here: no success toast, no answer to the site and no navigation.
    if (!(await tryWithToast(() => backgroundApiProxy.serviceLightning.lnurlAuth(login)))) return
    Toast.success({ title: formatMessage({ id: successText }) })
    // The site learns of the login after it has succeeded, and `close` is handed over with the
    // answer instead of being called here.
    if (sourceInfo) await dappApprove.resolve({ result: { status: 'OK' }, close })
    else navigation.popStack()
  }
  return (
    <LightningPage
      title={formatMessage({ id: title })}
      sourceInfo={sourceInfo}
      dappApprove={dappApprove}
      confirmText={formatMessage({ id: ETranslations.global_approve })}
      onConfirm={approve}
    >
      <LnurlHost
        url={lnurlDetails.url}
        text={formatMessage({ id: allowText }, { chain: 'Lightning Network' })}
      />
      {/* Anybody can show the code of a login that they have begun. */}
      {!sourceInfo && (
        <Alert
          type="warning"
          icon="InfoCircleOutline"
          title={formatMessage(
            { id: ETranslations.dapp_wc_sign_in_unknown },
            { site: new URL(lnurlDetails.url).hostname },
          )}
        />
      )}
    </LightningPage>
  )
}

/*
 * Wraps the receive choices in the home page's account selector and token list providers, so that
 * what the content reads from those contexts is what the home page holds.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { HomeTokenListProviderMirror } from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReceiveSelectorContent } from '../receiveSelector/ReceiveSelectorContent'

/** The ways to receive with the account on the home page. */
export default function ReceiveSelector() {
  // This component stands outside both providers; hooks that need them belong in the content
  // below.
  const intl = useIntl()
  return (
    <HomeAccountSelectorProviderMirror>
      <HomeTokenListProviderMirror>
        <Page scrollEnabled>
          <Page.Header title={intl.formatMessage({ id: ETranslations.global_receive })} />
          <Page.Body>
            <ReceiveSelectorContent />
          </Page.Body>
        </Page>
      </HomeTokenListProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}

import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { HomeTokenListProviderMirror } from '@kit/states/jotai/contexts/tokenList'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReceiveSelectorContent } from '../receiveSelector/ReceiveSelectorContent'

const slots = [0]
const home = { sceneName: EAccountSelectorSceneName.home, sceneUrl: '' }

/** The ways to receive with the account on the home page. */
export default function ReceiveSelector() {
  const intl = useIntl()
  return (
    <AccountSelectorProviderMirror enabledNum={slots} config={home}>
      <HomeTokenListProviderMirror>
        <Page scrollEnabled>
          <Page.Header title={intl.formatMessage({ id: ETranslations.global_receive })} />
          <Page.Body>
            <ReceiveSelectorContent />
          </Page.Body>
        </Page>
      </HomeTokenListProviderMirror>
    </AccountSelectorProviderMirror>
  )
}

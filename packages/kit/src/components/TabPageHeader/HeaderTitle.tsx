/*
 * Puts the header of an address page inside an account selector provider for the given scene; in
 * other scenes the provider stays empty.
 */
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { AccountSelectorProviderMirror } from '../AccountSelector'
import { UrlAccountPageHeader } from './UrlAccountPageHeader'

/**
 * Kept outside the component so that each render passes the same array.
 */
const slots = [0]

export const HeaderTitle = ({ sceneName }: { sceneName: EAccountSelectorSceneName }) => (
  <AccountSelectorProviderMirror enabledNum={slots} config={{ sceneName, sceneUrl: '' }}>
    {sceneName === EAccountSelectorSceneName.homeUrlAccount && <UrlAccountPageHeader />}
  </AccountSelectorProviderMirror>
)

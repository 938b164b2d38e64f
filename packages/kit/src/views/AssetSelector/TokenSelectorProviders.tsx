/*
 * Wraps its children in two mirror providers, the account selector outside and the home token list
 * inside, so that both contexts reach whatever is rendered below.
 */
import type { ReactNode } from 'react'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'

/**
 * Created once at module level, so the provider gets the same objects on each render.
 */
const home = { sceneName: EAccountSelectorSceneName.home }
const slots = [0]

/** The lists that the home page shows, without loading them again. */
export const TokenSelectorProviders = ({
  accountId,
  children,
}: {
  accountId: string
  children: ReactNode
}) => (
  <AccountSelectorProviderMirror config={home} enabledNum={slots}>
    <HomeTokenListProviderMirrorWrapper accountId={accountId}>{children}</HomeTokenListProviderMirrorWrapper>
  </AccountSelectorProviderMirror>
)

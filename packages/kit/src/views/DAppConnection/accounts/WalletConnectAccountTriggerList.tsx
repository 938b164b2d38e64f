import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import { DAppAccountListItem } from './DAppAccountListItem'
import type { HandleAccountChanged } from './slotAccount'

export type SessionAccountInfo = {
  accountSelectorNum: number
  /** Those that the session may use. The first one is where the slot starts. */
  networkIds: string[]
}

function describeNetworks({ accountSelectorNum, networkIds }: SessionAccountInfo) {
  const allowed = networkIds.filter(Boolean)
  return [accountSelectorNum, { networkIds: allowed, defaultNetworkId: allowed[0] }] as const
}

/** One account for each of the chain families that a session asks for. */
export function WalletConnectAccountTriggerList({
  sceneUrl,
  sessionAccountsInfo,
  handleAccountChanged,
}: {
  sceneUrl: string
  sessionAccountsInfo?: SessionAccountInfo[]
  handleAccountChanged?: HandleAccountChanged
}) {
  const { formatMessage } = useIntl()
  const slots = sessionAccountsInfo ?? []
  return (
    <YStack gap="$2">
      <SizableText size="$headingMd">{formatMessage({ id: ETranslations.global_accounts })}</SizableText>
      {slots.length > 0 && (
        <AccountSelectorProviderMirror
          config={{ sceneName: EAccountSelectorSceneName.discover, sceneUrl }}
          enabledNum={slots.map(({ accountSelectorNum }) => accountSelectorNum)}
          availableNetworksMap={Object.fromEntries(slots.map(describeNetworks))}
        >
          {slots.map(({ accountSelectorNum }) => (
            <DAppAccountListItem
              key={accountSelectorNum}
              num={accountSelectorNum}
              initFromHome
              handleAccountChanged={handleAccountChanged}
            />
          ))}
        </AccountSelectorProviderMirror>
      )}
    </YStack>
  )
}

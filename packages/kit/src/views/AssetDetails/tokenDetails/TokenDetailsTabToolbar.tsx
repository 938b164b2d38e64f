/*
 * Offers all the tabs in a select list behind a chevron button and reports the choice as the whole
 * tab, not just its name. It keeps no state of its own: the parent says which tab is focused and
 * moves to the chosen one.
 */
import { useIntl } from 'react-intl'
import { IconButton, Select, Stack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AnyTokenTab } from './TokenTab'

/** The way to a network whose tab lies far beyond the edge. */
export function TokenDetailsTabToolbar({
  tokens,
  focusedTab,
  onSelected,
}: {
  tokens: readonly AnyTokenTab[]
  /**
   * The name of a tab, looked up among the tokens. Without a match the select gets no value.
   */
  focusedTab: string
  onSelected: (token: AnyTokenTab) => void
}) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.global_select_network })
  return (
    <Stack px="$4">
      <Select
        title={title}
        items={tokens.map((token) => ({
          value: token,
          label: token.name,
          leading: <NetworkAvatar networkId={token.networkId} size="$6" />,
        }))}
        value={tokens.find(({ name }) => name === focusedTab)}
        onChange={onSelected}
        placement="bottom-end"
        renderTrigger={({ onPress }) => (
          <IconButton
            icon="ChevronDownSmallOutline"
            title={title}
            variant="tertiary"
            size="small"
            onPress={onPress}
          />
        )}
      />
    </Stack>
  )
}

/*
 * Shows positions as a radio group with a confirm button. The chosen id lives in state here,
 * reaches the rows through context and changes when a row is pressed; confirming hands the
 * matching item to onPress and shows loading until that settles.
 */
import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, ListView, Page, Stack, type ListViewProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { OptionItem, type OptionItemProps } from './OptionItem'
import { OptionListContext, type ExtraFieldDefinition, type OptionRecord } from './OptionListContext'

type OptionListProps = Pick<OptionItemProps, 'token' | 'network'> &
  Pick<ListViewProps<OptionRecord>, 'ListHeaderComponent'> & {
    items: OptionRecord[]
    /** The button waits for it. */
    onPress: (params: { item: OptionRecord }) => unknown
    onConfirmText: string
    extraFields?: ExtraFieldDefinition[]
  }

/**
 * One shared array, so that the default keeps its identity; a new [] per render would change the
 * context value each time.
 */
const noFields: ExtraFieldDefinition[] = []
const Separator = () => <Stack height="$3" />

function ListEmptyComponent() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="ClockTimeHistoryOutline"
      title={formatMessage({ id: ETranslations.earn_no_orders })}
      description={formatMessage({ id: ETranslations.earn_no_orders_desc })}
    />
  )
}

/** Lets the user choose one of several positions, and go on with it. */
export function OptionList(props: OptionListProps) {
  const { items, token, network, onPress, onConfirmText, extraFields = noFields, ListHeaderComponent } = props
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // The initial value counts on the first render only: items 'a' and 'b' start with 'a', and a
  // later list doesn't move the choice. An empty list starts with ''.
  const [activeId, setActiveId] = useState(items[0]?.id ?? '')
  const [loading, setLoading] = useState(false)
  // Looked up anew on each render, so isPending is current. If a refresh drops the id, this is
  // undefined and confirming is disabled until a listed row is chosen.
  const chosen = items.find(({ id }) => id === activeId)
  const shared = useMemo(() => ({ activeId, extraFields }), [activeId, extraFields])

  const confirm = async () => {
    if (!chosen) return
    setLoading(true)
    try {
      await onPress({ item: chosen })
    } finally {
      // Runs after a failure too, so the button stops loading; the error still goes to the caller.
      setLoading(false)
    }
  }
  return (
    <OptionListContext value={shared}>
      <Page.Body>
        <Stack role="radiogroup" flex={1}>
          <ListView
            data={items}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => (
              <OptionItem item={item} token={token} network={network} onPress={() => setActiveId(item.id)} />
            )}
            ItemSeparatorComponent={Separator}
            ListHeaderComponent={ListHeaderComponent}
            ListEmptyComponent={ListEmptyComponent}
          />
        </Stack>
      </Page.Body>
      <Page.Footer>
        <Page.FooterActions
          onConfirmText={onConfirmText}
          onConfirm={confirm}
          confirmButtonProps={{ loading, disabled: !chosen || chosen.isPending }}
          onCancelText={formatMessage({ id: ETranslations.global_cancel })}
          onCancel={navigation.pop}
        />
      </Page.Footer>
    </OptionListContext>
  )
}

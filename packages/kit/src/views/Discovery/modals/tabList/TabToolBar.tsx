/*
 * Draws the bar below the list of tabs, with buttons to close all, to add a tab and to finish. It
 * holds no state: the modal decides what each press does and whether there is something to close.
 */
import { useIntl } from 'react-intl'
import { Button, IconButton, Stack, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type TabToolBarProps = {
  closeAllDisabled: boolean
  onAddTab: () => void
  onCloseAll: () => void
  onDone: () => void
}

export function TabToolBar({ closeAllDisabled, onAddTab, onCloseAll, onDone }: TabToolBarProps) {
  const { formatMessage } = useIntl()
  // The three parts share the width equally, which keeps the middle button centred however long
  // the translated labels are. The lower padding adds the device's safe area to 8px, so an inset
  // of 34px gives 42px.
  return (
    <XStack
      py="$2"
      px="$2"
      bg="$bgApp"
      borderTopWidth={1}
      borderColor="$borderSubdued"
      alignItems="center"
      pb="calc(8px + env(safe-area-inset-bottom))"
    >
      <Stack flex={1} alignItems="flex-start">
        <Button
          variant="tertiary"
          size="medium"
          testID="tab-list-modal-close-all"
          disabled={closeAllDisabled}
          onPress={onCloseAll}
        >
          {formatMessage({ id: ETranslations.explore_close_all })}
        </Button>
      </Stack>
      <Stack flex={1} alignItems="center">
        <IconButton
          variant="secondary"
          size="large"
          icon="PlusLargeOutline"
          title={formatMessage({ id: ETranslations.explore_new_tab })}
          testID="browser-bar-add"
          borderRadius="$full"
          onPress={onAddTab}
        />
      </Stack>
      <Stack flex={1} alignItems="flex-end">
        <Button variant="tertiary" size="medium" testID="tab-list-modal-done" onPress={onDone}>
          {formatMessage({ id: ETranslations.global_done })}
        </Button>
      </Stack>
    </XStack>
  )
}

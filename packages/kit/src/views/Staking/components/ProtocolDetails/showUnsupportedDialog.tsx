/*
 * Opens a dialog from a statement: icon, title, a list of texts and up to two buttons. The first
 * button of type `link` becomes the confirm button and the first of type `close` labels the cancel
 * button; other types are ignored. The footer is shown only when there is a link.
 */
import { Dialog, isIconName, YStack } from '@components/index'
import { openUrlExternal } from '@shared/links/openUrl'
import type { EarnStatement } from '@shared/types/earnDetails'
import { EarnText } from '../EarnText'
import { readActionLabel } from './readActionLabel'

/**
 * Gives undefined for a name the icon set doesn't know, so the dialog never receives an unknown
 * icon.
 */
const readIcon = (icon = '') => (isIconName(icon) ? icon : undefined)

/** Why a product can't be used here, and where to go instead. */
export function showUnsupportedDialog({ icon, title, items = [], buttons = [] }: EarnStatement): void {
  const link = buttons.find(({ type }) => type === 'link')
  const close = buttons.find(({ type }) => type === 'close')
  void Dialog.show({
    icon: readIcon(icon?.icon),
    title: title.text,
    renderContent: items.length > 0 && (
      <YStack gap="$3">
        {items.map((item) => (
          <EarnText key={item.title.text} text={item.title} size="$bodyMd" color="$text" />
        ))}
      </YStack>
    ),
    showFooter: link !== undefined,
    ...(link && {
      onConfirm: () => link.data?.link && openUrlExternal(link.data.link),
      onConfirmText: readActionLabel(link),
      confirmButtonProps: { iconAfter: readIcon(link.data?.icon?.icon) },
    }),
    onCancelText: close && readActionLabel(close),
  })
}

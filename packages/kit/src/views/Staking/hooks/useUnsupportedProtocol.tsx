/*
 * Takes the user off a product's page when its details carry a statement, and shows that statement
 * in a dialog. The page keeps its loading look for half a second, then it is popped and the dialog
 * opens. If the page goes away or the details change before that, the timer is dropped and nothing
 * is popped or shown.
 */
import { useEffect } from 'react'
import { Dialog, isIconName, YStack } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { openUrlExternal } from '@shared/links/openUrl'
import type { EarnStatement, ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { readActionLabel } from '../components/ProtocolDetails/readActionLabel'

/**
 * The name comes with the data, so one that the icon set doesn't know yields no icon.
 */
const readIcon = (icon = '') => (isIconName(icon) ? icon : undefined)

function explain({ icon, title, items = [], buttons = [] }: EarnStatement) {
  // Only the first button of each type is used; others are ignored.
  const link = buttons.find(({ type }) => type === 'link')
  const close = buttons.find(({ type }) => type === 'close')
  // A link button brings the footer and the confirm button. If it carries no address, confirming
  // opens nothing.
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

/** Leaves the page of a product that can't be used with this app, and says why. */
export function useUnsupportedProtocol({
  detailInfo,
  appNavigation,
  setKeepSkeletonVisible,
}: {
  detailInfo: Pick<ProtocolDetailsV2Data, 'statement'> | undefined
  appNavigation: Pick<AppNavigation, 'pop'>
  /** The page goes on looking as if it was loading. */
  setKeepSkeletonVisible: (isVisible: boolean) => void
}): void {
  // The dependencies have to keep their identity between renders: a new object or function each
  // time would start the half second over.
  useEffect(() => {
    const statement = detailInfo?.statement
    // No details yet, or a product without a statement: the page stays as it is.
    if (!statement) return undefined
    setKeepSkeletonVisible(true)
    const timer = setTimeout(() => {
      // The skeleton is given up before leaving, and the dialog comes last, so that it isn't
      // opened on a page about to be popped.
      setKeepSkeletonVisible(false)
      appNavigation.pop()
      explain(statement)
    }, 500)
    // Clearing a timer that has already fired does nothing, so this is harmless after the normal
    // course. Before that, it prevents a pop that would hit whatever page is open by then.
    return () => {
      clearTimeout(timer)
      setKeepSkeletonVisible(false)
    }
  }, [detailInfo, appNavigation, setKeepSkeletonVisible])
}

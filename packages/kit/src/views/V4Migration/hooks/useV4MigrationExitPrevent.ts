/*
 * Controls how a migration page can be left, according to its mode. It can ask first, hold the
 * user there while wallets are moved, or leave the way out open.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useLayoutEffect } from 'react'
import { useIntl } from 'react-intl'
import { useV4migrationPersistAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useModalExitPrevent } from '@kit/hooks/useModalExitPrevent'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'

export enum EModalExitPreventMode {
  /** Tells whom the app itself has led here where to find it again, and leads nobody here any more. */
  confirm = 'confirm',
  /** There is no way out while wallets are moved. */
  always = 'always',
  disabled = 'disabled',
}

export type V4MigrationExit = { exitPreventMode: EModalExitPreventMode; isAutoStartOnMount?: boolean }

export function useV4MigrationExitPrevent({ exitPreventMode, isAutoStartOnMount = false }: V4MigrationExit) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const isFocused = useIsFocused()
  const [, setV4migrationPersist] = useV4migrationPersistAtom()
  // The question appears only on the focused page and only if the app opened the migration by
  // itself. A user who came on their own leaves unasked, even in `confirm` mode.
  useModalExitPrevent({
    shouldPreventRemove: isFocused && isAutoStartOnMount && exitPreventMode === EModalExitPreventMode.confirm,
    title: formatMessage({ id: ETranslations.v4_migration_later }),
    message: formatMessage({ id: ETranslations.v4_migration_later_desc }),
    onConfirm: () => setV4migrationPersist((state) => ({ ...state, v4migrationAutoStartDisabled: true })),
  })

  const isHeld = exitPreventMode === EModalExitPreventMode.always
  // A layout effect runs before the screen is painted, so a held page doesn't first appear with a
  // working close button.
  useLayoutEffect(() => navigation.setOptions({ disableClose: isHeld }), [navigation, isHeld])
  useEffect(() => {
    if (!isHeld) return undefined
    // Both holds return the function that ends them. The cleanup calls these when the mode changes
    // or the page goes, or else the app would stay held and the screen awake.
    const ends = [platform.appExit.hold(), platform.keepAwake.hold()]
    return () => ends.forEach((end) => end())
  }, [isHeld])
}

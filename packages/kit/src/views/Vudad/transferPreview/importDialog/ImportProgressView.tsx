import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { useVudadTransferAtom } from '@background/states/atoms'
import { Dialog, Icon, Progress, ScrollView, SizableText, useDialogInstance, YStack } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'

export type ImportProgressViewProps = {
  /** Of the pages that started the import: once the user knows how it ended, they have nothing more to do. */
  navigation: Pick<AppNavigation, 'popStack'>
  /** Leaves by itself when everything is there. */
  closeAfterDone?: boolean
  /** Leaves the pages, too, when the user cancels. */
  closeAfterCancel?: boolean
  /** Leaves by itself also when something is missing: the caller tells it. */
  closeAfterError?: boolean
}

const homeSlot = { num: 0, sceneName: EAccountSelectorSceneName.home }

/** Stands in a mirror of the home page's accounts. */
export function ImportProgressView({
  navigation,
  closeAfterDone = false,
  closeAfterCancel = false,
  closeAfterError = false,
}: ImportProgressViewProps) {
  const { formatMessage } = useIntl()
  const { close } = useDialogInstance()
  const [{ importProgress }] = useVudadTransferAtom()
  const { current = 0, total = 0, stats } = importProgress ?? {}
  const missing = [
    ...new Set(stats?.errorsInfo.map(({ name, accountId, walletId }) => name || accountId || walletId)),
  ]

  const actions = useAccountSelectorActions()
  const finish = useEffectEvent(async () => {
    try {
      // Home would say that there is no wallet: for a moment, and for good where only keys or addresses came.
      await actions.current.autoSelectNextAccount(homeSlot)
      await actions.current.reloadActiveAccount(homeSlot)
    } catch {
      // Home offers to try again.
    }
    if (!(missing.length > 0 ? closeAfterError : closeAfterDone)) return
    await close()
    navigation.popStack()
  })
  const isOver = stats !== undefined
  useEffect(() => {
    if (isOver) void finish()
  }, [isOver])

  if (!stats) {
    return (
      <YStack gap="$4" pt="$2">
        <Heading title={formatMessage({ id: ETranslations.vudad_import_running })} />
        <Progress size="medium" value={Math.min(100, (current / Math.max(1, total)) * 100)} />
        <SizableText color="$textSubdued" textAlign="center">
          {formatMessage({ id: ETranslations.vudad_import_running_desc })}
        </SizableText>
        <Dialog.Footer
          showConfirmButton={false}
          onCancel={() => {
            if (closeAfterCancel) navigation.popStack()
          }}
        />
      </YStack>
    )
  }
  const isComplete = missing.length === 0
  return (
    <YStack gap="$4" pt="$2" alignItems="center" aria-live="polite">
      <Icon
        name={isComplete ? 'CheckRadioSolid' : 'ErrorOutline'}
        size="$10"
        color={isComplete ? '$iconSuccess' : '$iconCaution'}
      />
      <Heading
        title={formatMessage({
          id: isComplete ? ETranslations.vudad_import_done : ETranslations.vudad_import_missing,
        })}
      />
      {!isComplete && (
        <>
          <SizableText color="$textSubdued" textAlign="center">
            {formatMessage({ id: ETranslations.vudad_import_missing_desc })}
          </SizableText>
          <ScrollView maxHeight={200} alignSelf="stretch">
            {missing.map((name) => (
              <SizableText key={name} size="$bodyLgMedium" textAlign="center" py="$1" overflowWrap="anywhere">
                {name}
              </SizableText>
            ))}
          </ScrollView>
        </>
      )}
      <Dialog.Footer
        showCancelButton={false}
        onConfirmText={formatMessage({ id: ETranslations.global_done })}
        onConfirm={() => navigation.popStack()}
      />
    </YStack>
  )
}

const Heading = ({ title }: { title: string }) => (
  <SizableText role="heading" aria-level={2} size="$headingLg" textAlign="center">
    {title}
  </SizableText>
)

/*
 * Draws the two buttons beneath a site's request, with the caller's warnings and an optional
 * consent checkbox above them. The confirm props pass through useReadOnButton first, and the
 * footer then lays its own loading and disabled states over the result. Consent lives with the
 * caller: the checkbox only reports through setContinueOperate, and continueOperate comes back as
 * a prop.
 */
import type { ComponentProps, ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Checkbox, Page, YStack } from '@components/index'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { ETranslations } from '@shared/locale/ETranslations'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import { useReadOnButton } from '../ReadFooter/useReadOnButton'

type DAppRequestFooterProps = Pick<
  ComponentProps<typeof Page.FooterActions>,
  'onConfirm' | 'onCancel' | 'confirmButtonProps'
> & {
  /** Nothing can be approved without it. */
  continueOperate: boolean
  setContinueOperate: (continueOperate: boolean) => void
  showContinueOperateCheckbox?: boolean
  /**
   * Only High changes the look; a missing level is drawn like the harmless ones.
   */
  riskLevel?: EHostSecurityLevel
  /** The site's check has no answer yet: nothing can be approved before. */
  isChecking?: boolean
  confirmText?: string
  cancelText?: string
  /** What speaks against it. */
  children?: ReactNode
}

/** Approves or refuses what a site asks. */
export function DAppRequestFooter({
  continueOperate,
  setContinueOperate,
  showContinueOperateCheckbox = false,
  riskLevel,
  isChecking = false,
  onConfirm,
  onCancel,
  confirmButtonProps,
  confirmText,
  cancelText,
  children,
}: DAppRequestFooterProps) {
  const { formatMessage } = useIntl()
  // Until this turns true the confirm button is disabled without a spinner on account of the
  // check, so a check that ends early never shows one.
  const isSettled = useIsSettled()
  const isDangerous = riskLevel === EHostSecurityLevel.High
  // The order of the keys matters: the caller's confirmButtonProps may replace the variant, but
  // disabled comes after them, so a caller can add a reason to disable the button and can't lift
  // the missing consent.
  const button = useReadOnButton({
    onConfirm,
    onConfirmText: confirmText ?? formatMessage({ id: ETranslations.global_approve }),
    confirmButtonProps: {
      variant: isDangerous ? 'destructive' : 'primary',
      ...confirmButtonProps,
      disabled: !continueOperate || confirmButtonProps?.disabled,
    },
  })
  // The button props are merged once more because a plain confirmButtonProps would replace the
  // whole object that the spread brought in. With isSettled true and isChecking true the button is
  // disabled and loading; with isSettled false it is disabled whatever the check says.
  return (
    <Page.Footer>
      <Page.FooterActions
        {...button}
        onCancel={onCancel}
        onCancelText={cancelText}
        confirmButtonProps={{
          ...button.confirmButtonProps,
          loading: confirmButtonProps?.loading || (isSettled && isChecking),
          disabled: !isSettled || isChecking || button.confirmButtonProps?.disabled,
        }}
        cancelButtonProps={{ variant: 'secondary' }}
        buttonContainerProps={{ flexDirection: isDangerous ? 'row-reverse' : 'row' }}
      >
        {(children || showContinueOperateCheckbox) && (
          <YStack gap="$3">
            {children}
            {showContinueOperateCheckbox && (
              <Checkbox
                value={continueOperate}
                onChange={setContinueOperate}
                disabled={confirmButtonProps?.loading}
                label={formatMessage({ id: ETranslations.dapp_connect_proceed_at_my_own_risk })}
              />
            )}
          </YStack>
        )}
      </Page.FooterActions>
    </Page.Footer>
  )
}

/*
 * Shows a dialog with one required password field, and calls `onConfirm` only if
 * `isCorrectDevOnlyPassword` accepts what was typed. The accepted password travels on in an object
 * that callers use as proof, as the clearings of showDangerZone do.
 */
import { Dialog, Input, type DialogShowProps } from '@components/index'
import { isCorrectDevOnlyPassword, type DevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'

type DevOnlyPasswordDialogProps = Pick<DialogShowProps, 'title' | 'description' | 'confirmButtonProps'> & {
  /** Hears nothing of a wrong password. */
  onConfirm: (proof: DevOnlyPassword) => unknown
}

/** Asks for what only developers know before it lets them do harm. */
export const showDevOnlyPasswordDialog = ({
  title,
  description,
  onConfirm,
  confirmButtonProps,
}: DevOnlyPasswordDialogProps) =>
  Dialog.show({
    title,
    description,
    confirmButtonProps: { variant: 'destructive', ...confirmButtonProps },
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { password: '' } }}>
        <Dialog.FormField
          name="password"
          rules={{ required: { value: true, message: 'password is required.' } }}
        >
          <Input testID="dev-only-password" aria-label="devOnlyPassword" placeholder="devOnlyPassword" />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    onConfirm: async ({ getForm }) => {
      const password = String(getForm()?.getValues('password') ?? '')
      // A wrong password ends the handler without an error. The await makes the handler last as
      // long as the caller's work and lets its failure through.
      if (isCorrectDevOnlyPassword(password)) await onConfirm({ $$devOnlyPassword: password })
    },
  })

/*
 * Shows a notice as a dialog with bullet points and, where it has checkboxes, a form that holds
 * their state. Confirming is disabled until each box is ticked; the states then go to onConfirm in
 * the order of the boxes.
 */
import { Checkbox, Dialog, isIconName, Stack, XStack, YStack } from '@components/index'
import type { EarnRiskNotice } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'

type NoticeDialogParams = {
  notice: EarnRiskNotice
  confirmText: string
  /** The dialog stays when this fails. */
  onConfirm: (checkboxStates: boolean[]) => unknown
}

/**
 * Fields are named by position, box0, box1 and so on, so that label texts never become form paths.
 */
const nameOf = (at: number) => `box${at}`

/** What has to be read, and ticked where it has boxes, before something happens with a provider. */
export function showNoticeDialog({ notice, confirmText, onConfirm }: NoticeDialogParams): void {
  const { icon, title, items, checkboxes = [] } = notice
  // Without checkboxes this is empty: no form is drawn, some() is false so the button is enabled,
  // and onConfirm receives an empty list.
  const names = checkboxes.map((_, at) => nameOf(at))
  void Dialog.show({
    icon: icon && isIconName(icon.icon) ? icon.icon : 'InfoCircleOutline',
    title: title.text,
    renderContent: (
      <YStack gap="$5">
        <YStack gap="$3">
          {items.map((item) => (
            <XStack key={item.text} gap="$2.5">
              <Stack width={4} height={4} mt="$2" borderRadius="$full" bg="$iconSubdued" flexShrink={0} />
              <EarnText text={item} size="$bodyLg" color="$textSubdued" flex={1} />
            </XStack>
          ))}
        </YStack>
        {checkboxes.length > 0 && (
          <Dialog.Form formProps={{ defaultValues: Object.fromEntries(names.map((name) => [name, false])) }}>
            {checkboxes.map((box, at) => (
              <Dialog.FormField key={box.text} name={nameOf(at)}>
                <Checkbox label={box.text} />
              </Dialog.FormField>
            ))}
          </Dialog.Form>
        )}
      </YStack>
    ),
    onConfirmText: confirmText,
    confirmButtonProps: { disabledOn: ({ getForm }) => names.some((name) => !getForm()?.getValues(name)) },
    // The callback's result is returned so that a promise, and its failure, reaches the dialog.
    // Two ticked boxes arrive as [true, true].
    onConfirm: ({ getForm }) => onConfirm(names.map((name) => Boolean(getForm()?.getValues(name)))),
  })
}

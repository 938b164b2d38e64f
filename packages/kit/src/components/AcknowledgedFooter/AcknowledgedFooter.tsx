import { useState } from 'react'
import { Checkbox, Dialog } from '@components/index'

type DialogFooterProps = Parameters<typeof Dialog.Footer>[0]

type AcknowledgedFooterProps = DialogFooterProps & {
  /** Of the box that has to be ticked first. Without it there is no box. */
  label?: string
  defaultChecked?: boolean
  /** Of the box. */
  testID?: string
}

/** The content of a dialog that goes on only once the user has said to know what that means. */
export function AcknowledgedFooter({
  label,
  defaultChecked = false,
  testID,
  confirmButtonProps,
  ...footer
}: AcknowledgedFooterProps) {
  const [isChecked, setIsChecked] = useState(defaultChecked)
  return (
    <>
      {label && <Checkbox testID={testID} label={label} value={isChecked} onChange={setIsChecked} />}
      <Dialog.Footer
        {...footer}
        confirmButtonProps={{ ...confirmButtonProps, disabled: label !== undefined && !isChecked }}
      />
    </>
  )
}

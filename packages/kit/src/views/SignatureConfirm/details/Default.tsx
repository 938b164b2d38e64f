import { nameTurningMarks } from '@shared/helpers/nameTurningMarks'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** A fact as plain text. */
export const Default = ({ component }: { component: { label: string; value: string } }) => (
  <SignatureConfirmItem>
    <SignatureConfirmItem.Label>{component.label}</SignatureConfirmItem.Label>
    <SignatureConfirmItem.Value>{nameTurningMarks(component.value)}</SignatureConfirmItem.Value>
  </SignatureConfirmItem>
)

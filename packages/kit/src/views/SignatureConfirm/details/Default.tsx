import { nameTurningMarks } from '@shared/helpers/nameTurningMarks'
import { fitsOnALine } from './fitsOnALine'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** A fact as plain text. It may be a site's, and then says whatever the site likes: a frame tells where it ends. */
export function Default({ component: { label, value } }: { component: { label: string; value: string } }) {
  const text = <SignatureConfirmItem.Value>{nameTurningMarks(value)}</SignatureConfirmItem.Value>
  return (
    <SignatureConfirmItem>
      <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>
      {fitsOnALine(value) ? text : <SignatureConfirmItem.Block p="$3">{text}</SignatureConfirmItem.Block>}
    </SignatureConfirmItem>
  )
}

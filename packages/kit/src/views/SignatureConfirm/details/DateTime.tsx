/*
 * Shows a labelled moment or span of time; describeDateTime words it at each render, so a distance
 * from now doesn't count down by itself.
 */
import { SignatureConfirmItem } from './SignatureConfirmItem'
import { describeDateTime } from './describeDateTime'
import type { TxDisplayDateTime } from '@shared/types/txDisplay'

export const DateTime = ({ component }: { component: TxDisplayDateTime }) => (
  <SignatureConfirmItem>
    <SignatureConfirmItem.Label>{component.label}</SignatureConfirmItem.Label>
    <SignatureConfirmItem.Value>{describeDateTime(component)}</SignatureConfirmItem.Value>
  </SignatureConfirmItem>
)

import type { TypedData } from '@chains/base/typedData/hashTypedData'
import type { Question } from '../../firmware/DeviceSide'

/** One row for each value, named by the way to it. */
const listValues = (label: string, value: unknown): Question['rows'] =>
  typeof value === 'object' && value !== null
    ? Object.entries(value).flatMap(([name, item]) => listValues(label ? `${label} ${name}` : name, item))
    : [{ label, value: String(value) }]

export const describeTypedData = (title: string, { primaryType, domain, message }: TypedData): Question => ({
  kind: 'message',
  title,
  rows: [...listValues('', domain), { label: 'Type', value: primaryType }, ...listValues('', message)],
})

/** Of what came as hashes, there is nothing to read. */
export const describeHashes = (title: string, domainHash: string, messageHash: string): Question => ({
  kind: 'message',
  title,
  rows: [
    { label: 'Domain hash', value: domainHash },
    { label: 'Message hash', value: messageHash },
  ],
  warning: 'This device can’t read what it signs.',
})

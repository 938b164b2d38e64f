import type { ReactNode } from 'react'
import { RecordCard } from './RecordCard'
import type { RecordAccount } from './RecordCard'

export type SignatureFacts = RecordAccount & {
  /** Who asked for the signature. */
  title: string
  createdAt: number
}

type SignatureCardProps = { record: SignatureFacts; onPress: () => unknown; children?: ReactNode }

/** One signature: who asked, when, what for, and which address signed. */
export const SignatureCard = ({ record, ...card }: SignatureCardProps) => (
  <RecordCard title={record.title} createdAt={record.createdAt} accounts={[record]} {...card} />
)

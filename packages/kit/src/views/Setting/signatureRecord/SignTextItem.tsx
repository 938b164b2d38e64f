import { SizableText } from '@components/index'
import type { SignedMessage } from '@shared/types/signatureRecords'
import { SignatureCard } from './SignatureCard'
import { showSignature } from './showSignature'

/** Its beginning; a press shows the whole message. */
export const SignTextItem = ({ record }: { record: SignedMessage }) => (
  <SignatureCard record={record} onPress={() => showSignature(record)}>
    <SizableText
      size="$bodyMd"
      fontFamily={record.contentType === 'json' ? '$monoRegular' : undefined}
      numberOfLines={3}
    >
      {record.message.slice(0, 300)}
    </SizableText>
  </SignatureCard>
)

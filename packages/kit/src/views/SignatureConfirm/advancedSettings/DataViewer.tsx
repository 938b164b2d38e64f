import { ScrollView, SizableText } from '@components/index'

/** Raw data to read and to copy from. */
export const DataViewer = ({ data, title }: { data: string; title: string }) => (
  <ScrollView
    role="region"
    aria-label={title}
    maxHeight={140}
    px="$3"
    py="$1.5"
    borderRadius="$2"
    bg="$bgSubdued"
  >
    <SizableText size="$bodySm" fontFamily="$monoRegular" whiteSpace="pre-wrap" userSelect="text">
      {data}
    </SizableText>
  </ScrollView>
)

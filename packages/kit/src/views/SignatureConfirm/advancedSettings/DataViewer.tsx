import { TextArea } from '@components/index'

/** Raw data to read and to copy from. */
export const DataViewer = ({ data, title }: { data: string; title: string }) => (
  <TextArea
    readonly
    aria-label={title}
    value={data}
    numberOfLines={8}
    fontSize={12}
    lineHeight={16}
    fontFamily="$monoRegular"
    containerProps={{ borderWidth: 0, bg: '$bgSubdued' }}
  />
)

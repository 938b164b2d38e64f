import { Stack } from '../primitives/stacks'

const corner = {
  position: 'absolute',
  width: 40,
  height: 40,
  borderColor: 'white',
  borderStyle: 'solid',
  borderWidth: 0,
} as const
const corners = [
  { top: 0, left: 0, borderTopWidth: 4, borderLeftWidth: 4, borderTopLeftRadius: 24 },
  { top: 0, right: 0, borderTopWidth: 4, borderRightWidth: 4, borderTopRightRadius: 24 },
  { bottom: 0, left: 0, borderBottomWidth: 4, borderLeftWidth: 4, borderBottomLeftRadius: 24 },
  { bottom: 0, right: 0, borderBottomWidth: 4, borderRightWidth: 4, borderBottomRightRadius: 24 },
]

/** Where the code belongs. The camera reads it beside it, too. */
export const Viewfinder = () => (
  <Stack position="absolute" inset={0} alignItems="center" justifyContent="center" pointerEvents="none">
    <Stack
      width="70%"
      maxWidth={280}
      style={{ aspectRatio: 1, borderRadius: 24, boxShadow: '0 0 0 1000px rgb(0 0 0 / 45%)' }}
    >
      {corners.map((look, at) => (
        <Stack key={at} style={{ ...corner, ...look }} />
      ))}
    </Stack>
  </Stack>
)

import { QRCode, Stack } from '@components/index'

const size = 248

/** White in both themes, as cameras want it. */
const WalletConnectCode = ({ uri }: { uri: string }) => (
  <Stack alignSelf="center" maxWidth="100%" p="$4" borderRadius="$5" bg="$bgAppLight">
    <QRCode value={uri} size={size} padding={0} />
  </Stack>
)

export default WalletConnectCode

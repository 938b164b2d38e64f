import { QRCode, Stack, Theme } from '@components/index'

const size = 248

/** White in both themes, as cameras want it. */
const WalletConnectCode = ({ uri }: { uri: string }) => (
  <Theme name="light">
    <Stack alignSelf="center" maxWidth="100%" p="$4" borderRadius="$5" bg="$bgAppLight">
      <QRCode value={uri} size={size} padding={0} />
    </Stack>
  </Theme>
)

export default WalletConnectCode

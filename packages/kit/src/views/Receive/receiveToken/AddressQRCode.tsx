/*
 * Draws an address as a QR code in a light frame, with a logo at its centre. The frame is 264
 * wide; 19 of padding and 1 of border on either side leave 224, the size of the code. The logo is
 * the token's if one is given and otherwise the network's, and a network icon is added just for
 * tokens that aren't native.
 */
import { QRCode, Stack, Theme } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { ReceiveTokenParams } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/**
 * The network may be absent; then, as for a custom network, the code has no logo.
 */
type AddressQRCodeProps = { address: string; network?: ServerNetwork } & Pick<ReceiveTokenParams, 'token'>

/** White in both themes, as cameras want it. */
export const AddressQRCode = ({ address, network, token }: AddressQRCodeProps) => (
  <Theme name="light">
    <Stack
      width={264}
      maxWidth="100%"
      aspectRatio={1}
      alignItems="center"
      justifyContent="center"
      p={19}
      borderRadius="$5"
      borderWidth={1}
      borderColor="$borderSubdued"
      bg="$bgAppLight"
    >
      <QRCode value={address} size={224} padding={0} />
      {network && !network.isCustomNetwork && (
        // On a small code it would hide too much for cameras.
        <Stack position="absolute" p="$1" borderRadius="$full" bg="$bgAppLight" $xs={{ display: 'none' }}>
          <Token
            size="lg"
            tokenImageUri={token ? token.logoURI : network.logoURI}
            symbol={token?.symbol ?? network.symbol}
            tokenAddress={token?.address ?? ''}
            isNative={token?.isNative}
            networkId={network.id}
            showNetworkIcon={Boolean(token && !token.isNative)}
          />
        </Stack>
      )}
    </Stack>
  </Theme>
)

/*
 * Collects developer buttons for sending, for signing with an external account, for fetching raw
 * transactions and for the steps of the v4 migration. Each button hands its work to a background
 * service. The account hooks read the home selection from the provider around the demo. The
 * migration buttons work on v4 data, which the last section can write first, so on a phone without
 * such data start there.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { Input, SizableText, TextArea, YStack } from '@components/index'
import { useHomeAccountIds } from '@kit/hooks/homeAccount/useHomeAccountIds'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { PartContainer } from '@kit/views/Developer/sections/PartContainer'
import { DemoButton } from '../DemoButton'

const { serviceDemo, serviceSend, serviceV4Migration } = backgroundApiProxy

/**
 * Fills in the password for writing the sample and is also the one that revealKeys uses. If the
 * sample is written with another password, the two no longer agree.
 */
const samplePassword = '12345678'

/** Of the sample, and of keys that its phrase has. */
const importedAccountIds = [
  'imported--60--0337b84de6947b243626cc8b977bb1f1632610614842468dfa8f35dcbbc55a515e',
  'imported--0--xpub6Cp8b4UmRiNyx3S19cpzu24DBVHf4DeujuHX8Wwjiv9FbbQZziaGh3hRcAjgjfMWfvu5SeVA2pkUEqCxWJtLHV7sEC98iZy4K1GXGzCaa8r--',
  "imported--0--xpub6Cdsy3kk2rQDNpnymb3Q1yVkUpanMBoNXsAufU1Nmy2K9i2E1XDSp3pfgCumPEJzSXxUEFXSvXQ3LxyywaZXnHYB6qJ7nBdtVvM6hauqfVS--86'/",
  'imported--0--ypub6XrWvQ4Bo6dannCrXS8VRv6s6afVdU9QBmjhArzqKvmJa8kZqDCH7e6kKUJyLvmURwP1FnY3rg577uxnF7F4QEJiMvG4fGGQkcbvDfoPyWg--',
  'imported--0--zpub6qiy8cvfjiUGpweZnK5zLcKWkizhTsraN95DLyQVvvkp8aevEF8KMzSBnnLix3m9NYqeoLBLEc7G2rJVVCEj1A82gRVN2BXGiWmYosGpCAy--',
]

/**
 * The ids follow the account that is selected on the home page, so the right one has to be chosen
 * there before the button is pressed.
 */
function ExternalAccountSign() {
  const ids = useHomeAccountIds()
  return (
    <PartContainer title="ExternalAccountSign">
      <SizableText>Choose an account that was connected by WalletConnect on the home page.</SizableText>
      <DemoButton title="Sign a message" run={() => serviceDemo.demoExternalAccountPersonalSign(ids)} />
    </PartContainer>
  )
}

/**
 * Prints the network, the account id and the address under the button, so that one can see which
 * account will pay before sending.
 */
function SendTestButton() {
  const ids = useHomeAccountIds()
  const { account } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <YStack gap="$2">
      <DemoButton title="测试发送流程(使用首页的账户选择器)" run={() => serviceDemo.demoSend(ids)} />
      <SizableText size="$bodySm" overflowWrap="anywhere">
        {ids.networkId}, {ids.accountId},{account?.address}
      </SizableText>
    </YStack>
  )
}

/** Leaves on this phone what the previous version would have left. The app then starts anew. */
function PreviousVersionSample() {
  // Starts with the sample password, so the sample has phrases and keys unless the input is
  // emptied. An empty input is sent as undefined, the case without a password.
  const [password, setPassword] = useState(samplePassword)
  return (
    <PartContainer title="Previous version">
      <SizableText>
        Without a password, the sample has no phrases and keys. It needs a phone without such data.
      </SizableText>
      <Input aria-label="Old password" placeholder="Old password" value={password} onChange={setPassword} />
      <DemoButton
        title="Write sample data"
        run={() => serviceV4Migration.demoWriteV4Sample({ v4password: password || undefined })}
      />
    </PartContainer>
  )
}

// What these reveal is shown to nobody.

async function revealPhrase() {
  // Asks for one fixed wallet id. A failure isn't caught here, so it reaches the button that ran
  // this, unlike in revealKeys.
  await serviceV4Migration.revealV4HdMnemonic({ hdWalletId: 'hd-1' })
}

/**
 * Goes through the ids one at a time and swallows each failure, so an id that can't be revealed
 * doesn't keep the later ones from being tried. The run therefore ends without an error whichever
 * of them fail.
 */
async function revealKeys() {
  for (const accountId of importedAccountIds) {
    await serviceV4Migration
      .revealV4ImportedPrivateKey({ accountId, password: samplePassword })
      .catch(() => undefined)
  }
}

async function prepareMigration() {
  await serviceV4Migration.prepareMigration({ isAutoStartOnMount: true })
}

/**
 * Waits for the list but drops it, so the button shows only whether building it works.
 */
async function listWallets() {
  await serviceV4Migration.buildV4WalletsForBackupSectionData()
}

/**
 * Splits the text at any run of white space, so ids may stand on lines of their own or side by
 * side. The filter drops the empty pieces that leading or trailing breaks leave: "a", a blank line
 * and "b" with a line break after it give just "a" and "b". A blank text gives an empty list,
 * which is still sent.
 */
function BatchFetchRawTx() {
  const { networkId } = useHomeAccountIds()
  const [text, setText] = useState('')
  return (
    <PartContainer title="BatchFetchRawTx">
      <TextArea
        aria-label="Transaction ids"
        placeholder="Transaction ids, one a line"
        value={text}
        onChangeText={setText}
      />
      <DemoButton
        title="Fetch"
        run={() => serviceSend.getRawTransactions({ networkId, txids: text.split(/\s+/).filter(Boolean) })}
      />
    </PartContainer>
  )
}

/**
 * The provider has to enclose all the sections, because several of them read the home account
 * through hooks.
 */
const Demo = () => (
  <HomeAccountSelectorProviderMirror>
    <YStack gap="$5">
      <ExternalAccountSign />
      <SendTestButton />
      <DemoButton title="Test v4 migration" run={() => serviceV4Migration.demoShowDataOfV4Migration()} />
      <DemoButton title="prepareMigration" run={prepareMigration} />
      <DemoButton title="getV4WalletsForBackup" run={listWallets} />
      <DemoButton title="revealV4Mnemonic" run={revealPhrase} />
      <DemoButton title="revealV4ImportedPrivateKey" run={revealKeys} />
      <DemoButton title="startV4MigrationFlow" run={() => serviceV4Migration.startV4MigrationFlow()} />
    </YStack>
    <BatchFetchRawTx />
    <PreviousVersionSample />
  </HomeAccountSelectorProviderMirror>
)

export default function SendGallery() {
  return (
    <Layout
      componentName="Send"
      getFilePath={() => 'packages/kit/src/gallery/stories/Send.tsx'}
      elements={[{ title: 'Default', element: Demo }]}
    />
  )
}

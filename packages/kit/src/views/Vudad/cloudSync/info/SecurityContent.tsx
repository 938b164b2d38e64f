/*
 * Tells the user how synced data is protected and links to source code. Both tables are drawn in
 * their own order: the first gives rows of plain text, the second gives rows that open a folder
 * below SOURCE_CODE_URL. The texts describe behaviour that lives elsewhere, so a change there may
 * call for a change of wording here.
 */
import { useIntl } from 'react-intl'
import { Stack, type IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { SOURCE_CODE_URL } from '@shared/constants/buildSettings'
import { ETranslations } from '@shared/locale/ETranslations'
import { SourceCodeLink } from './SourceCodeLink'

const promises: readonly [IconName, title: ETranslations, description: ETranslations][] = [
  ['LockOutline', ETranslations.vudad_security_encrypted, ETranslations.vudad_security_encrypted_desc],
  ['EyeOffOutline', ETranslations.vudad_security_server, ETranslations.vudad_security_server_desc],
  ['PasswordOutline', ETranslations.vudad_security_lost, ETranslations.vudad_security_lost_desc],
]

/**
 * Each path is joined to SOURCE_CODE_URL with a slash and so begins without one. They are plain
 * strings: moving a folder breaks its link without a type error.
 */
const sources = [
  [ETranslations.vudad_source_code_sync, 'background/services/cloudSync/seal'],
  [ETranslations.vudad_source_code_password, 'background/services/masterPassword'],
] as const

export function SecurityContent() {
  const { formatMessage } = useIntl()
  return (
    <>
      <Stack pt="$3">
        {promises.map(([icon, title, description]) => (
          <ListItem
            key={title}
            icon={icon}
            title={formatMessage({ id: title })}
            subtitle={formatMessage({ id: description })}
          />
        ))}
      </Stack>
      <Section title={formatMessage({ id: ETranslations.vudad_source_code })} titleProps={{ px: '$5' }}>
        {sources.map(([title, path]) => (
          <SourceCodeLink
            key={path}
            title={formatMessage({ id: title })}
            description={formatMessage({ id: ETranslations.vudad_source_code_desc })}
            link={`${SOURCE_CODE_URL}/${path}`}
          />
        ))}
      </Section>
    </>
  )
}

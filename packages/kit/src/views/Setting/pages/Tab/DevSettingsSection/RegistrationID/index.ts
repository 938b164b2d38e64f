export * from './RegistrationID'

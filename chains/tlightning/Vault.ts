export { Vault } from '../lightning/Vault'

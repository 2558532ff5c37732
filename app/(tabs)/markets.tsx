export { default } from '../predict'

export { jobIn } from '../../src/domain/fieldJob'

import { trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

import { measure } from './measure';

// Every look at a table reads one, several times a second when things move.
measure('reading the view of a trix table', 1, () => roomView.parse(trixTable));

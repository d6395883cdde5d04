import 'react-dom/client';
import { returnTimers } from './globals';

returnTimers();
